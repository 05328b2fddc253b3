#include "game/screens/shop/PremiumHorseTrialPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/core/format/TimeFormatter.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/progression/TrailhandService.hpp"
#include "game/shop/offers/OffersService.hpp"

void PremiumHorseTrialPopup::Describe(Fields<PremiumHorseTrialPopup>& fields)
{
    fields.Add<&PremiumHorseTrialPopup::_purchaseButton>("purchaseButton");
    fields.Add<&PremiumHorseTrialPopup::_purchaseButtonText>("purchaseButtonText");
    fields.Add<&PremiumHorseTrialPopup::_videoButton>("videoButton");
    fields.Add<&PremiumHorseTrialPopup::_videoButtonText>("videoButtonText");
}

void PremiumHorseTrialPopup::OnShow()
{
    // "m" would read as metres, as it does on the compass.
    const std::string time = FormatTime(*_texts, static_cast<double>(_hero->GetPremiumHorseTrialDuration()),
                                        TimeFormat::Static, {.hasLongSuffixes = true});
    _purchases->GetIsInitialized().Bind<&PremiumHorseTrialPopup::ShowPrice>(this);
    _videoButtonText->SetText(_texts->Format("PREMIUM_HORSE_TRIAL_POPUP_WATCH_AD_BUTTON", {time}));
    _purchaseButton->tapped.AddListener<&PremiumHorseTrialPopup::Buy>(this);
    _videoButton->tapped.AddListener<&PremiumHorseTrialPopup::WatchVideo>(this);
}

void PremiumHorseTrialPopup::ShowPrice()
{
    const std::string price = _purchases->GetPriceOrDots(_offers->GetOfferPurchaseId(OfferId::SuperHorseOffer));
    _purchaseButtonText->SetText(_texts->Format("PREMIUM_HORSE_TRIAL_POPUP_PURCHASE_BUTTON", {price}));
}

void PremiumHorseTrialPopup::Buy()
{
    Hide();
    _offers->TryTriggerOffer(OfferId::SuperHorseOffer, PurchaseReason::Trial);
}

void PremiumHorseTrialPopup::WatchVideo()
{
    if (_hero->TryShowPremiumHorseTrialVideoAd())
        Hide();
}
