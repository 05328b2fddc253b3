/*
 * Describes the payloads of two popups to Fields, by one field each.
 */
#include "game/contracts/Home.hpp"

#include "engine/base/Fields.hpp"

void BuildingUpgradePopupPayload::Describe(Fields<BuildingUpgradePopupPayload>& fields)
{
    // cameraTarget, a reference to a game object, is left out of the description.
    fields.Add<&BuildingUpgradePopupPayload::buildingId>("buildingId");
}

void WelcomeBackPopupPayload::Describe(Fields<WelcomeBackPopupPayload>& fields)
{
    fields.Add<&WelcomeBackPopupPayload::earned>("earned");
}
