/*
 * Describes the payloads of two popups to Fields, under keys that equal the member names; the
 * static popupId is no field of either.
 */
#include "game/contracts/Crafting.hpp"

#include "engine/base/Fields.hpp"

void WorkshopPopupPayload::Describe(Fields<WorkshopPopupPayload>& fields)
{
    fields.Add<&WorkshopPopupPayload::crafterId>("crafterId");
}

void NonPlayerEntityInfoPopupPayload::Describe(Fields<NonPlayerEntityInfoPopupPayload>& fields)
{
    fields.Add<&NonPlayerEntityInfoPopupPayload::nonPlayerEntityId>("nonPlayerEntityId");
    fields.Add<&NonPlayerEntityInfoPopupPayload::biomeId>("biomeId");
    fields.Add<&NonPlayerEntityInfoPopupPayload::isEntityDiscovered>("isEntityDiscovered");
}
