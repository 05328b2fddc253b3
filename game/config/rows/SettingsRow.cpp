/*
 * Puts the topics together into one settings row by including the description of each base struct;
 * only the id is the row's own. A new topic needs both a base in the header and an Include here.
 */
#include "game/config/rows/SettingsRow.hpp"

#include "engine/base/Fields.hpp"

void SettingsRow::Describe(Fields<SettingsRow>& fields)
{
    fields.Include<SavingSettings>();
    fields.Include<NewPlayerSettings>();
    fields.Include<FeatureSettings>();
    fields.Include<SaddlebagSettings>();
    fields.Include<MountSettings>();
    fields.Include<AutoLootSettings>();
    fields.Include<WorldSettings>();
    fields.Include<CameraSettings>();
    fields.Include<HomeSettings>();
    fields.Include<JourneySettings>();
    fields.Include<WelcomeBackSettings>();
    fields.Include<HudSettings>();
    fields.Include<SpinnerSettings>();
    fields.Include<AdvertSettings>();
    fields.Add<&SettingsRow::id>("id");
}
