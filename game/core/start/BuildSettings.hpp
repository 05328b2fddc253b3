// Which build of its version this is: shown with the version in the settings, so that a player's report can name it.
// Whoever builds for players writes it into content/settings/build.json.
#pragma once

#include "engine/assets/SettingsAssets.hpp"

struct BuildSettings : SettingsAsset
{
    static constexpr SettingsFile File = "build";

    std::string buildNumber;

    static void Describe(Fields<BuildSettings>& fields) { fields.Add<&BuildSettings::buildNumber>("buildNumber"); }
};
