// content/settings/hint-tutorial.json
#pragma once

#include "engine/assets/SettingsAssets.hpp"

struct HintTutorialSettings : SettingsAsset
{
    static constexpr SettingsFile File = "hint-tutorial";

    int deliverCattleTarget = 0; // brought home, and the first steps are done

    static void Describe(Fields<HintTutorialSettings>& fields);
};
