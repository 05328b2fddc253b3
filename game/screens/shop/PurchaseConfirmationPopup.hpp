// "Take the coach to Larkspur Rise?"
#pragma once

#include "game/contracts/PaymentPopups.hpp"
#include "game/core/popups/BasePopup.hpp"

class CostButton;
class CurrencyDisplay;
class UiText;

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
