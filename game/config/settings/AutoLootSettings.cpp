#include "game/config/settings/AutoLootSettings.hpp"

#include "engine/base/Fields.hpp"

void AutoLootSettings::Describe(Fields<AutoLootSettings>& fields)
{
    fields.Add<&AutoLootSettings::autoLootSearchRadius>("autoLootSearchRadius");
    fields.Add<&AutoLootSettings::autoLootMovementCloseEnoughDistance>("autoLootMovementCloseEnoughDistance");
    fields.Add<&AutoLootSettings::autoLootChaseCattleMaxDuration>("autoLootChaseCattleMaxDuration");
}
