#include "game/config/settings/MountSettings.hpp"

#include "engine/base/Fields.hpp"

void MountSettings::Describe(Fields<MountSettings>& fields)
{
    fields.Add<&MountSettings::muleMovementSpeed>("muleMovementSpeed");
    fields.Add<&MountSettings::premiumMuleMovementSpeed>("premiumMuleMovementSpeed");
    fields.Add<&MountSettings::muleMovementCloseEnoughDistance>("muleMovementCloseEnoughDistance");
    fields.Add<&MountSettings::muleDragCapacityBase>("muleDragCapacityBase");
    fields.Add<&MountSettings::premiumMuleDragCapacityBase>("premiumMuleDragCapacityBase");
    fields.Add<&MountSettings::premiumHorseTrialDuration>("premiumHorseTrialDuration");
}
