#include "game/contracts/PaymentPopups.hpp"

#include "engine/base/Fields.hpp"

void AdOrCurrencyPopupPayload::Describe(Fields<AdOrCurrencyPopupPayload>& fields)
{
    fields.Add<&AdOrCurrencyPopupPayload::titleIdentifier>("title");
    fields.Add<&AdOrCurrencyPopupPayload::videoAdButtonIdentifier>("videoText");
    fields.Add<&AdOrCurrencyPopupPayload::keyart>("keyart");
    fields.Add<&AdOrCurrencyPopupPayload::price>("price");
    fields.Add<&AdOrCurrencyPopupPayload::isFree>("isFree");
    fields.Add<&AdOrCurrencyPopupPayload::freeUtc>("freeUtc");
}

void PurchaseConfirmationPopupPayload::Describe(Fields<PurchaseConfirmationPopupPayload>& fields)
{
    fields.Add<&PurchaseConfirmationPopupPayload::confirmationText>("confirmationText");
    fields.Add<&PurchaseConfirmationPopupPayload::price>("price");
}
