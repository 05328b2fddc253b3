// The great offers: a popup each, with its own picture. They come and go with a flourish, during which the game stands
// still and they cannot be closed, and go by themselves once their offer is bought.
#pragma once

#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/NameIn.hpp"
#include "game/contracts/ShopPopups.hpp"
#include "game/core/popups/BasePopup.hpp"

class Button;
class Config;
class DelayedCalls;
class Localization;
class OffersService;
class PurchaseService;
class RectTransform;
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

// Leads to a great offer from another screen, until it is bought.
class OfferPlateDisplay : public Component
{
public:
    static void Describe(Fields<OfferPlateDisplay>& fields);

protected:
    void Awake() override;

private:
    void Refresh();
    void Open();

    Needed<OffersService> _offers;
    Needed<EventManager> _events;
    Ref<Button> _offerButton;
    // Ends above it as long as it is there.
    Ref<RectTransform> _list;
    float _room = 0, _listMargin = 0;
    OfferId _offerId = OfferId::None;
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

class SuperHorseOfferPopup : public OfferPopupBase
{
public:
};

class SuperMuleOfferPopup : public OfferPopupBase
{
public:
};

// Says how many slots there are in it.
class SuperSaddlebagOfferPopup : public OfferPopupBase
{
public:
    static void Describe(Fields<SuperSaddlebagOfferPopup>& fields);

protected:
    void OnShow() override;

private:
    Needed<const Config> _config;
    Needed<const Localization> _texts;
    Ref<UiText> _descriptionText;
};
