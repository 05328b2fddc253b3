/*
 * Ties the slot counts to their names, each between 0 and 1000.
 */
#include "game/config/settings/SaddlebagSettings.hpp"

#include "engine/base/Fields.hpp"

void SaddlebagSettings::Describe(Fields<SaddlebagSettings>& fields)
{
    fields.Add<&SaddlebagSettings::pocketSlots>("pocketSlots", AtLeast(0), AtMost(1000));
    fields.Add<&SaddlebagSettings::saddlebagSlots>("saddlebagSlots", AtLeast(0), AtMost(1000));
    // The length of the list sets how many slots are for sale: three prices mean three slots,
    // bought in that order.
    fields.Add<&SaddlebagSettings::saddlebagPaidSlotsCosts>("saddlebagPaidSlotsCosts");
    fields.Add<&SaddlebagSettings::saddlebagPremiumOfferSlots>("saddlebagPremiumOfferSlots", AtLeast(0), AtMost(1000));
    fields.Add<&SaddlebagSettings::defaultTrunkSlots>("defaultTrunkSlots", AtLeast(0), AtMost(1000));
}
