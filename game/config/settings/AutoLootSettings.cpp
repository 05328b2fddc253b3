/*
 * Ties the three auto-loot numbers to their names, all with a floor of 0 and no ceiling.
 */
#include "game/config/settings/AutoLootSettings.hpp"

#include "engine/base/Fields.hpp"

void AutoLootSettings::Describe(Fields<AutoLootSettings>& fields)
{
    fields.Add<&AutoLootSettings::autoLootSearchRadius>("autoLootSearchRadius", AtLeast(0));
    fields.Add<&AutoLootSettings::autoLootMovementCloseEnoughDistance>("autoLootMovementCloseEnoughDistance",
                                                                       AtLeast(0));
    // A plain float, not a Duration like the times in some other settings.
    fields.Add<&AutoLootSettings::autoLootChaseCattleMaxDuration>("autoLootChaseCattleMaxDuration", AtLeast(0));
}
