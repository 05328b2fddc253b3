// An offer of the shop as it stands now: on sale, resting, or gone for good. Game actions begin and end it and put it
// before the player; its times go on while the game is closed.
#pragma once

#include "engine/base/BindableProperty.hpp"
#include "engine/base/EventManager.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/core/time/CountdownTimer.hpp"

class Config;
class IGameActionsService;
struct GameActionTriggeredEvent;
struct ShopData;
struct ShopOfferData;

// What all offers need.
struct ShopOfferContext
{
    ShopData& record;
    const Config& config;
    const IGameActionsService& actions;
    ITimeProviderService& calendar;
    DelayedCalls& calls;
    EventManager& events;
};

class ShopOfferInfo : public Owner
{
public:
    // Goes on where the last run left it.
    ShopOfferInfo(const ShopOfferRow& row, const ShopOfferContext& context);

    const ShopOfferRow& GetShopOfferSettings() const { return *_row; }
    const IBindableProperty<bool>& GetIsActive() const { return _isActive; }
    const IBindableProperty<bool>& GetIsNew() const { return _isNew; }
    // What is left of its time, or of its rest.
    const CountdownTimer& GetCountdownTimer() const { return _timer; }
    DateTime GetActivationDateTime() const;
    // It was not bought yet, or can be bought again.
    bool CanPurchase() const;
    // It takes no money.
    bool IsFree() const;

    // The player has seen it since it last began.
    void MarkAsSeen();
    // Anew, after the calendar may have been set right.
    void StartTimer();
    // It was bought, and counted.
    void ProcessPurchase();
    // Asks for it to be put before the player, at once or when he can attend to it.
    void ForceTrigger(PurchaseReason reason, bool requiresPlayerInputEnabled);

    Signal<ShopOfferInfo&, PurchaseReason, bool> forceTriggered;
    Signal<> purchaseProcessed;

private:
    void OnGameAction(const GameActionTriggeredEvent& event);
    void OnCountdownCompleted();

    bool WasDeactivated() const;
    bool TryRestore();
    void Activate();
    void SetEnd(ShopOfferData& data) const;
    void ShortenTimes();
    void Rest(const DateTime& endUtc);
    void Stop();

    const ShopOfferRow* _row;
    ShopOfferContext _context;
    BindableProperty<bool> _isActive{false}, _isNew{false};
    bool _isOnCooldown = false;
    std::uint32_t _impression = 0;
    CountdownTimer _timer;
};
