#include "game/config/settings/SaddlebagSettings.hpp"

#include "engine/base/Fields.hpp"

void SaddlebagSettings::Describe(Fields<SaddlebagSettings>& fields)
{
    fields.Add<&SaddlebagSettings::pocketSlots>("pocketSlots");
    fields.Add<&SaddlebagSettings::saddlebagSlots>("saddlebagSlots");
    fields.Add<&SaddlebagSettings::saddlebagPaidSlotsCosts>("saddlebagPaidSlotsCosts");
    fields.Add<&SaddlebagSettings::saddlebagPremiumOfferSlots>("saddlebagPremiumOfferSlots");
    fields.Add<&SaddlebagSettings::defaultTrunkSlots>("defaultTrunkSlots");
}
