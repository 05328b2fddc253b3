#include "game/screens/shop/OfferPopupBase.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/contracts/Purchases.hpp"
#include "game/shop/offers/OffersService.hpp"
#include "game/ui/RewardList.hpp"

void OfferPurchaseButton::Describe(Fields<OfferPurchaseButton>& fields)
{
    fields.Add<&OfferPurchaseButton::_priceText>("priceText").Optional();
}

void OfferPurchaseButton::Awake()
{
    GetObject().Get<Button>().tapped.AddListener<&OfferPurchaseButton::Buy>(this);
}

void OfferPurchaseButton::Setup(OfferId offerId, PurchaseId purchaseId, PurchaseReason purchaseReason)
{
    _offerId = offerId;
    _purchaseId = purchaseId;
    _purchaseReason = purchaseReason;
    _purchases->GetIsInitialized().Bind<&OfferPurchaseButton::ShowPrice>(this);
}

void OfferPurchaseButton::ShowPrice()
{
    if (_priceText)
        _priceText->SetText(_purchases->GetPriceOrDots(_purchaseId));
}

void OfferPurchaseButton::Buy()
{
    _offers->PurchaseOffer(_offerId, _purchaseReason);
}

void OfferPopupBase::Describe(Fields<OfferPopupBase>& fields)
{
    fields.Include<BasePopup>();
    fields.Add<&OfferPopupBase::_offerPurchaseButton>("offerPurchaseButton");
    fields.Add<&OfferPopupBase::_bonus>("bonus");
    fields.Add<&OfferPopupBase::_currencyRewards>("currencyRewards");
    fields.Add<&OfferPopupBase::_showFeedback>("showFeedback");
    fields.Add<&OfferPopupBase::_hideFeedback>("hideFeedback");
}

void OfferPopupBase::OnShow()
{
    const OfferPopupPayload& payload = GetPayload();
    _events->AddListener<&OfferPopupBase::OnOfferPurchaseCompleted>(this);
    _events->Raise(OfferShowEvent{payload.offerId, payload.purchaseId, payload.purchaseReason});
    _offerPurchaseButton->Setup(payload.offerId, payload.purchaseId, payload.purchaseReason);
    _bonus->SetActive(!payload.offerCurrencyRewards.empty());
    _currencyRewards->Show({payload.offerCurrencyRewards, {}, {}});
    _feedbacks->Play(*this, _showFeedback).WhenOver().Finally(*this, [this] { _canHide = true; });
}

void OfferPopupBase::OnHide()
{
    _feedbacks->Play(*this, _hideFeedback);
}

void OfferPopupBase::OnOfferPurchaseCompleted(const OfferPurchaseCompletedEvent& event)
{
    if (event.offerId == GetPayload().offerId)
        Hide();
}
