// The game's one door to real money. It notes what a purchase is for, lets the store module sell it, and hands the
// goods over by whoever answers for that kind of purchase:
//
//     purchases.RegisterPurchaseTypePayoutHandler(PurchaseType::ShopOffer, [this](const std::string& id, PurchaseId) {
//         return GiveOffer(id);                       // false: it gave nothing
//     });
//
// A handler changes the player's record only. Goods, count and the number of the payment are one change, so that
// nothing is given twice and nothing is lost.
#pragma once

#include "engine/base/BindableProperty.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "game/contracts/Payment.hpp"
#include "game/shop/store/StoreRecords.hpp"

class Config;
class GameLoader;
class IDevice;
class IPlayerDataService;
class ShopModule;
struct PendingPurchaseData;
struct PlayerData;
struct PurchaseData;

class PurchaseService : public IPurchasePayoutHandler, public Owner
{
public:
    using PurchaseTypePayoutHandler = std::function<bool(const std::string& id, PurchaseId purchaseId)>;

    void Initialize();
    void Dispose();

    // The store has answered, whatever it said. Prices are there from now on, or not at all.
    const IBindableProperty<bool>& GetIsInitialized() const { return _isInitialized; }
    // Null if the store does not sell it now.
    const ShopItemData* FindProduct(PurchaseId purchaseId) const;
    // As buttons show it: "€ 1.99", "4.5 CHF", "4,5 PLN". Empty without the store.
    std::string GetPrice(PurchaseId purchaseId) const;
    // For buttons that are never empty: "…" without the store.
    std::string GetPriceOrDots(PurchaseId purchaseId) const;

    // What comes of it is heard from the handler of its type, perhaps days later.
    void MakePurchase(PurchaseId purchaseId, PurchaseType purchaseType, const std::string& placement,
                      PurchaseReason purchaseReason);

    // The first one of a type holds.
    void RegisterPurchaseTypePayoutHandler(PurchaseType type, PurchaseTypePayoutHandler handler);
    void UnregisterPurchaseTypePayoutHandler(PurchaseType type) { _handlers.erase(type); }
    bool HasPurchaseTypePayoutHandler(PurchaseType type) const { return _handlers.contains(type); }

    // Hands over what was paid for in earlier runs.
    Promise<> ResumePurchases();

    PurchaseOperation HandlePurchasePayout(const std::string& gameItemId, const std::string& transactionId) override;
    Promise<> WhenPayoutIsSaved() override;
    void HandlePurchaseRefused(const std::string& gameItemId, EPurchaseResult why) override;

private:
    Promise<> Connect();
    Promise<> Buy(ShopItemData product, PendingPurchaseData intent, std::string placement);
    void OnStartPurchase(const StartPurchaseRequest& request);

    // What the payment is for: as it was noted, or else what the balance sells that product as.
    std::optional<PendingPurchaseData> FindIntent(PurchaseId purchaseId) const;
    void ForgetIntent(PurchaseId purchaseId) const;
    void TellRefusal();
    void HandOverOwed();
    void HandOver(PurchaseId purchaseId, const PendingPurchaseData& intent, const std::string& transactionId);

    std::map<PurchaseType, PurchaseTypePayoutHandler> _handlers;
    BindableProperty<bool> _isInitialized{false};
    bool _isBuying = false;
    bool _isResumed = false;       // the player can see what he gets
    bool _isRefusalUntold = false; // of a payment that he waited for

    Needed<ShopModule> _store;
    Needed<IPlayerDataService> _player;
    Needed<PlayerData> _record;
    Needed<PurchaseData> _purchases;
    Needed<const Config> _config;
    Needed<GameLoader> _loader;
    Needed<DelayedCalls> _calls;
    Needed<const IDevice> _device;
    Needed<EventManager> _events;
};
