// The great offers, each with a popup of its own. They come after certain missions, or when a place or screen asks for
// one, and wait until the player can attend to them.
#pragma once

#include "engine/base/BindableProperty.hpp"
#include "engine/base/Reasons.hpp"
#include "game/contracts/Offers.hpp"
#include "game/shop/purchases/PurchaseService.hpp"

class Config;
class IPlayerAttention;
class ITimeProviderService;
class RewardService;
struct GameActionTriggeredEvent;
struct OfferRow;
struct ProgressionData;
struct PurchaseData;

class OffersService : public Owner
{
public:
    void Initialize();

    const IBindableProperty<bool>& GetIsFeatureUnlocked() const { return _isFeatureUnlocked; }
    void TryTriggerOffer(OfferId offerId, PurchaseReason reason);
    // Or had otherwise: it is offered no more.
    bool IsOfferBought(OfferId offerId) const;
    PurchaseId GetOfferPurchaseId(OfferId offerId) const;
    void PurchaseOffer(OfferId offerId, PurchaseReason reason);

private:
    void OnGameAction(const GameActionTriggeredEvent& event);
    void OnTriggerOffer(const TriggerOfferRequest& request);
    void OnHoldOffers(const HoldOffersRequest& request) { request.hold = _blocks.Add(request.why); }
    void SetUnlocked();
    const OfferRow* Find(OfferId offerId) const;
    Promise<> ShowInTurn(OfferId offerId, PurchaseReason reason);
    void Show(const OfferRow& offer, PurchaseReason reason);
    bool PayOut(const std::string& id);
    bool WasSeenToday(OfferId offerId) const;

    BindableProperty<bool> _isFeatureUnlocked{false};
    Reasons<> _blocks;
    PurchaseReason _purchaseReason = PurchaseReason::None; // of the one that was shown last

    Needed<const ITimeProviderService> _calendar;
    Needed<ProgressionData> _progression;
    Needed<PurchaseData> _purchaseData;
    Needed<const Config> _config;
    Needed<PurchaseService> _purchases;
    Needed<RewardService> _rewards;
    Needed<IPlayerAttention> _attention;
    Needed<EventManager> _events;
};
