// The one row "main" of the table `settings`: game-wide values that belong to no other table, by topic. Who reads them
// includes his topic alone.
//
// Distances are in world units, plain times in seconds.
#pragma once

#include "game/config/settings/AdvertSettings.hpp"
#include "game/config/settings/AutoLootSettings.hpp"
#include "game/config/settings/CameraSettings.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/config/settings/HomeSettings.hpp"
#include "game/config/settings/HudSettings.hpp"
#include "game/config/settings/JourneySettings.hpp"
#include "game/config/settings/MountSettings.hpp"
#include "game/config/settings/NewPlayerSettings.hpp"
#include "game/config/settings/SaddlebagSettings.hpp"
#include "game/config/settings/SavingSettings.hpp"
#include "game/config/settings/SpinnerSettings.hpp"
#include "game/config/settings/WelcomeBackSettings.hpp"
#include "game/config/settings/WorldSettings.hpp"

#include <string>

struct SettingsRow : SavingSettings,
                     NewPlayerSettings,
                     FeatureSettings,
                     SaddlebagSettings,
                     MountSettings,
                     AutoLootSettings,
                     WorldSettings,
                     CameraSettings,
                     HomeSettings,
                     JourneySettings,
                     WelcomeBackSettings,
                     HudSettings,
                     SpinnerSettings,
                     AdvertSettings
{
    std::string id;

    static void Describe(Fields<SettingsRow>& fields);
};
