// Settings "Localization/Settings".
#pragma once

#include "engine/assets/SettingsAssets.hpp"

struct LocalizationSettings : SettingsAsset
{
    static constexpr SettingsFile File = "Localization/Settings";

    std::string remoteLocalizationKey; // downloaded texts are used only if they were stored under this

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<LocalizationSettings>& fields);
};
