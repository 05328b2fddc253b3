// The small popups between the player and a payment.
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

// A video or a price, and a clock that counts down to the moment when it is free.
class AdOrCurrencyPopup : public Popup<AdOrCurrencyPopupPayload>
{
public:
    static void Describe(Fields<AdOrCurrencyPopup>& fields);
    void Construct(DelayedCalls& calls, ITimeProviderService& calendar, const Localization& texts);

protected:
    void OnShow() override;

private:
    void ShowWays(bool isFree);
    void ShowCooldown(double seconds);
    void OnCountdownCompleted() { ShowWays(true); }
    void TakeByVideo() { Take(CostType::Ad); }
    void TakeForFree() { Take(CostType::Free); }
    void Take(CostType way);

    const Localization* _texts = nullptr;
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

// "Take the coach to Larkspur Rise?"
class PurchaseConfirmationPopup : public Popup<PurchaseConfirmationPopupPayload>
{
public:
    static void Describe(Fields<PurchaseConfirmationPopup>& fields);

protected:
    void OnShow() override;

private:
    Ref<UiText> _confirmationText;
    Ref<CostButton> _purchaseButton;
    Ref<CurrencyDisplay> _purse;
};
