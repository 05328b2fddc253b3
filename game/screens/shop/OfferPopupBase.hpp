// The great offers: a popup each, with its own picture. They come and go with a flourish, during which the game stands
// still and they cannot be closed, and go by themselves once their offer is bought.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "game/contracts/ShopPopups.hpp"
#include "game/core/popups/BasePopup.hpp"

class OffersService;
class PurchaseService;
class RewardList;
class UiText;
struct OfferPurchaseCompletedEvent;

// Buys the offer with real money.
class OfferPurchaseButton : public Component
{
public:
    static void Describe(Fields<OfferPurchaseButton>& fields);
    void Setup(OfferId offerId, PurchaseId purchaseId, PurchaseReason purchaseReason);

protected:
    void Awake() override;

private:
    void Buy();
    void ShowPrice();

    Needed<OffersService> _offers;
    Needed<PurchaseService> _purchases;
    Ref<UiText> _priceText;
    OfferId _offerId = OfferId::None;
    PurchaseId _purchaseId = PurchaseId::None;
    PurchaseReason _purchaseReason = PurchaseReason::None;
};

class OfferPopupBase : public Popup<OfferPopupPayload>
{
public:
    using Base = OfferPopupBase;
    static void Describe(Fields<OfferPopupBase>& fields);

    bool CanClose() const override { return _canHide; }

protected:
    void OnShow() override;
    void OnHide() override;
    bool HoldsUntilGone() const override { return true; }

private:
    void OnOfferPurchaseCompleted(const OfferPurchaseCompletedEvent& event);

    Needed<EventManager> _events;
    Needed<Feedbacks> _feedbacks;
    Ref<OfferPurchaseButton> _offerPurchaseButton;
    Ref<GameObject> _bonus; // there only if money comes with it
    Ref<RewardList> _currencyRewards;
    NameIn<Feedbacks> _showFeedback{"offer-open"}, _hideFeedback{"offer-close"};
    bool _canHide = false;
};
