/*
 * Gives the fields of the shop, offer and missing-goods payloads their text names, one Add for
 * each. The celebration payload has its Describe in the header, and it adds nothing: its one field
 * is a callback.
 */
#include "game/contracts/ShopPopups.hpp"

#include "engine/base/Fields.hpp"

void ShopPopupPayload::Describe(Fields<ShopPopupPayload>& fields)
{
    fields.Add<&ShopPopupPayload::shopPopupOpenReason>("shopPopupOpenReason");
    fields.Add<&ShopPopupPayload::shopSection>("shopSection");
}

void OfferPopupPayload::Describe(Fields<OfferPopupPayload>& fields)
{
    fields.Add<&OfferPopupPayload::offerId>("offerId");
    fields.Add<&OfferPopupPayload::purchaseId>("purchaseId");
    fields.Add<&OfferPopupPayload::purchaseReason>("purchaseReason");
    fields.Add<&OfferPopupPayload::offerCurrencyRewards>("offerCurrencyRewards");
}

void LackOfResourcesPopupPayload::Describe(Fields<LackOfResourcesPopupPayload>& fields)
{
    fields.Add<&LackOfResourcesPopupPayload::request>("request");
}
