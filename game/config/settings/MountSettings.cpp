/*
 * Ties the mule and trial horse settings to their names.
 */
#include "game/config/settings/MountSettings.hpp"

#include "engine/base/Fields.hpp"

void MountSettings::Describe(Fields<MountSettings>& fields)
{
    fields.Add<&MountSettings::muleMovementSpeed>("muleMovementSpeed", AtLeast(0));
    // The premium mule has its own full speed and capacity, not a bonus on the plain one's, so
    // changing one leaves the other as it was.
    fields.Add<&MountSettings::premiumMuleMovementSpeed>("premiumMuleMovementSpeed", AtLeast(0));
    fields.Add<&MountSettings::muleMovementCloseEnoughDistance>("muleMovementCloseEnoughDistance", AtLeast(0));
    fields.Add<&MountSettings::muleDragCapacityBase>("muleDragCapacityBase", AtLeast(0));
    fields.Add<&MountSettings::premiumMuleDragCapacityBase>("premiumMuleDragCapacityBase", AtLeast(0));
    fields.Add<&MountSettings::premiumHorseTrialDuration>("premiumHorseTrialDuration");
}
