#include "game/screens/shop/OfferPopups.hpp"

#include "engine/base/TimeScaleService.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/config/IConfigService.hpp"
#include "game/config/settings/SaddlebagSettings.hpp"
#include "game/contracts/Purchases.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/shop/offers/OffersService.hpp"
#include "game/ui/RewardList.hpp"

// ------------------------------------------------------------------------------------------------------------------
// button

void OfferPurchaseButton::Enter(ComponentTypes& types)
{
    types.Add<OfferPurchaseButton>("OfferPurchaseButton");
}

void OfferPurchaseButton::Describe(Fields<OfferPurchaseButton>& fields)
{
    fields.Add<&OfferPurchaseButton::_priceText>("priceText").Optional();
}

void OfferPurchaseButton::Construct(OffersService& offers, PurchaseService& purchases)
{
    _offers = &offers;
    _purchases = &purchases;
}

void OfferPurchaseButton::Awake()
{
    GetObject().Get<Button>().tapped.AddListener<&OfferPurchaseButton::Buy>(this);
}

void OfferPurchaseButton::Setup(OfferId offerId, PurchaseId purchaseId, PurchaseReason purchaseReason)
{
    _offerId = offerId;
    _purchaseReason = purchaseReason;
    if (_priceText)
        _priceText->SetText(_purchases->GetPrice(purchaseId));
}

void OfferPurchaseButton::Buy()
{
    _offers->PurchaseOffer(_offerId, _purchaseReason);
}

// -------------------------------------------------------------------------------------------------------------------
// popup

void OfferPopupBase::Describe(Fields<OfferPopupBase>& fields)
{
    fields.Add<&OfferPopupBase::_offerPurchaseButton>("offerPurchaseButton");
    fields.Add<&OfferPopupBase::_bonus>("bonus");
    fields.Add<&OfferPopupBase::_currencyRewards>("currencyRewards");
    fields.Add<&OfferPopupBase::_showFeedback>("showFeedback");
}

void OfferPopupBase::Construct(EventManager& events, Feedbacks& feedbacks)
{
    _events = &events;
    _feedbacks = &feedbacks;
}

void OfferPopupBase::OnShow()
{
    const OfferPopupPayload& payload = GetPayload();
    _events->AddListener<&OfferPopupBase::OnOfferPurchaseCompleted>(this);
    _events->Raise(OfferShowEvent{payload.offerId, payload.purchaseId, payload.purchaseReason});
    _offerPurchaseButton->Setup(payload.offerId, payload.purchaseId, payload.purchaseReason);
    _bonus->SetActive(!payload.offerCurrencyRewards.empty());
    _currencyRewards->Show({payload.offerCurrencyRewards, {}, {}});
    _showing = _feedbacks->Play(*this, _showFeedback.name, {.at = {}, .object = &GetObject()});
    _showing.WhenOver().Finally(*this, [this] { _canHide = true; });
}

void OfferPopupBase::OnOfferPurchaseCompleted(const OfferPurchaseCompletedEvent& event)
{
    if (event.offerId == GetPayload().offerId)
        Hide();
}

// --------------------------------------------------------------------------------------------------------------------
// each

void SuperHorseOfferPopup::Enter(ComponentTypes& types)
{
    types.Add<SuperHorseOfferPopup, OfferPopupBase, Popup<OfferPopupPayload>, BasePopup>("SuperHorseOfferPopup");
}

void SuperMuleOfferPopup::Enter(ComponentTypes& types)
{
    types.Add<SuperMuleOfferPopup, OfferPopupBase, Popup<OfferPopupPayload>, BasePopup>("SuperMuleOfferPopup");
}

void SuperSaddlebagOfferPopup::Enter(ComponentTypes& types)
{
    types.Add<SuperSaddlebagOfferPopup, OfferPopupBase, Popup<OfferPopupPayload>, BasePopup>(
        "SuperSaddlebagOfferPopup");
}

void SuperSaddlebagOfferPopup::Describe(Fields<SuperSaddlebagOfferPopup>& fields)
{
    fields.Add<&SuperSaddlebagOfferPopup::_descriptionText>("descriptionText");
}

void SuperSaddlebagOfferPopup::Construct(IConfigService& config, const Localization& texts)
{
    _config = &config;
    _texts = &texts;
}

void SuperSaddlebagOfferPopup::OnShow()
{
    OfferPopupBase::OnShow();
    const int slots = _config->GetConfig().saddlebagSettings.saddlebagPremiumOfferSlots;
    _descriptionText->SetText(_texts->Format("OFFER_SUPER_SADDLEBAG_DESCRIPTION", {std::to_string(slots)}));
}
