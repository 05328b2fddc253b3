#include "game/config/settings/SavingSettings.hpp"

#include "engine/base/Fields.hpp"

void SavingSettings::Describe(Fields<SavingSettings>& fields)
{
    fields.Add<&SavingSettings::secondsBetweenLocalAutoSaves>("secondsBetweenLocalAutoSaves");
    fields.Add<&SavingSettings::secondsBetweenRemoteAutoSaves>("secondsBetweenRemoteAutoSaves");
}
