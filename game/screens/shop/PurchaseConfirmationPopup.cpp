#include "game/screens/shop/PurchaseConfirmationPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiText.hpp"
#include "game/hud/CurrencyDisplay.hpp"
#include "game/ui/CostButton.hpp"

void PurchaseConfirmationPopup::Describe(Fields<PurchaseConfirmationPopup>& fields)
{
    fields.Add<&PurchaseConfirmationPopup::_confirmationText>("confirmationText");
    fields.Add<&PurchaseConfirmationPopup::_purchaseButton>("purchaseButton");
    fields.Add<&PurchaseConfirmationPopup::_purse>("purse");
}

void PurchaseConfirmationPopup::OnShow()
{
    const PurchaseConfirmationPopupPayload& payload = GetPayload();
    _confirmationText->SetText(payload.confirmationText);
    _purse->SetCurrency(payload.price.currency);
    _purchaseButton->Setup({.price = payload.price}, [this] {
        if (!IsHiding() && GetPayload().buy)
            GetPayload().buy();
    });
    payload.bought.Finally(*this, [this] { Hide(); });
}
