// A video or a price, and a clock that counts down to the moment when it is free.
#pragma once

#include "game/contracts/PaymentPopups.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/core/time/CountdownTimer.hpp"

class AddressableImage;
class Button;
class CostButton;
class CurrencyDisplay;
class Localization;
class UiText;

class AdOrCurrencyPopup : public Popup<AdOrCurrencyPopupPayload>
{
public:
    static void Describe(Fields<AdOrCurrencyPopup>& fields);

protected:
    void OnShow() override;

private:
    void ShowWays(bool isFree);
    void ShowCooldown(double seconds);
    void OnCountdownCompleted() { ShowWays(true); }
    void TakeByVideo() { Take(CostType::Ad); }
    void TakeForFree() { Take(CostType::Free); }
    void Take(CostType way);

    Needed<const Localization> _texts;
    Ref<UiText> _title;
    Ref<AddressableImage> _keyArt;
    Ref<CostButton> _purchaseButton;
    Ref<Button> _videoAdButton, _freeButton;
    Ref<UiText> _videoAdButtonText;
    Ref<GameObject> _cooldown;
    Ref<UiText> _cooldownText;
    Ref<CurrencyDisplay> _purse;
    CountdownTimer _timer;
};
