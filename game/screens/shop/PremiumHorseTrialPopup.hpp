// The best horse: for good, or for a while and a video.
#pragma once

#include "game/core/popups/BasePopup.hpp"

class Button;
class Localization;
class OffersService;
class PurchaseService;
class TrailhandService;
class UiText;

class PremiumHorseTrialPopup : public BasePopup
{
public:
    static void Describe(Fields<PremiumHorseTrialPopup>& fields);

protected:
    void OnShow() override;

private:
    void ShowPrice();
    void Buy();
    void WatchVideo();

    Needed<TrailhandService> _hero;
    Needed<OffersService> _offers;
    Needed<PurchaseService> _purchases;
    Needed<const Localization> _texts;
    Ref<Button> _purchaseButton, _videoButton;
    Ref<UiText> _purchaseButtonText, _videoButtonText;
};
