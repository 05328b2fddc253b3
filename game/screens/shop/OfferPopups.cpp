#include "game/screens/shop/OfferPopups.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/TimeScaleService.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/config/Config.hpp"
#include "game/config/settings/SaddlebagSettings.hpp"
#include "game/contracts/Purchases.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/shop/offers/OffersService.hpp"
#include "game/ui/RewardList.hpp"

// ------------------------------------------------------------------------------------------------------------------
// button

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

// --- the way to one

void OfferPlateDisplay::Describe(Fields<OfferPlateDisplay>& fields)
{
    fields.Add<&OfferPlateDisplay::_offerButton>("offerButton");
    fields.Add<&OfferPlateDisplay::_offerId>("offer");
    fields.Add<&OfferPlateDisplay::_list>("list").Optional();
    fields.Add<&OfferPlateDisplay::_room>("room");
}

void OfferPlateDisplay::Awake()
{
    _offerButton->tapped.AddListener<&OfferPlateDisplay::Open>(this);
    if (_list)
        _listMargin = _list->GetOffsetMin().y;
    _events->Listen<AbstractRewardAmountChangedEvent>(*this, [this](const auto&) { Refresh(); });
    _offers->GetIsFeatureUnlocked().Bind<&OfferPlateDisplay::Refresh>(this);
}

void OfferPlateDisplay::Refresh()
{
    const bool isOffered = _offers->GetIsFeatureUnlocked().GetValue() && !_offers->IsOfferBought(_offerId);
    GetObject().SetActive(isOffered);
    if (_list)
        _list->SetOffsets({_list->GetOffsetMin().x, _listMargin + (isOffered ? _room : 0)}, _list->GetOffsetMax());
}

void OfferPlateDisplay::Open()
{
    _offers->TryTriggerOffer(_offerId, PurchaseReason::Inventory);
}

// --- popup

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
    _feedbacks->Play(*this, _showFeedback.name).WhenOver().Finally(*this, [this] { _canHide = true; });
}

void OfferPopupBase::OnHide()
{
    _feedbacks->Play(*this, _hideFeedback.name);
}

void OfferPopupBase::OnOfferPurchaseCompleted(const OfferPurchaseCompletedEvent& event)
{
    if (event.offerId == GetPayload().offerId)
        Hide();
}

// --------------------------------------------------------------------------------------------------------------------
// each

void SuperSaddlebagOfferPopup::Describe(Fields<SuperSaddlebagOfferPopup>& fields)
{
    fields.Add<&SuperSaddlebagOfferPopup::_descriptionText>("descriptionText");
}

void SuperSaddlebagOfferPopup::OnShow()
{
    OfferPopupBase::OnShow();
    const int slots = _config->saddlebagSettings.saddlebagPremiumOfferSlots;
    _descriptionText->SetText(_texts->Format("OFFER_SUPER_SADDLEBAG_DESCRIPTION", {std::to_string(slots)}));
}
