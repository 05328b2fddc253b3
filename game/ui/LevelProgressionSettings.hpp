// How levels look wherever they are spoken of: content/settings/level-progression.json.
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/OrderedMap.hpp"
#include "engine/render/SpriteName.hpp"
#include "game/contracts/ids/HeroIds.hpp"

struct LevelProgressionSettings : SettingsAsset
{
    static constexpr SettingsFile File = "level-progression";

    SpriteName experienceIcon;
    OrderedMap<LevelLockType, SpriteName> levelLockIcons; // on the badges of whatever waits for a level

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<LevelProgressionSettings>& fields);
};
