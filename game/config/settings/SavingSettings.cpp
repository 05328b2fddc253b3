/*
 * Ties the two autosave intervals to their names; local and remote saving are timed apart, in
 * seconds.
 */
#include "game/config/settings/SavingSettings.hpp"

#include "engine/base/Fields.hpp"

void SavingSettings::Describe(Fields<SavingSettings>& fields)
{
    fields.Add<&SavingSettings::secondsBetweenLocalAutoSaves>("secondsBetweenLocalAutoSaves", AtLeast(0));
    fields.Add<&SavingSettings::secondsBetweenRemoteAutoSaves>("secondsBetweenRemoteAutoSaves", AtLeast(0));
}
