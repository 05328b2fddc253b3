// What a level-up shows for each thing that it can bring: content/settings/level-up-popup.json.
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/OrderedMap.hpp"
#include "engine/render/SpriteName.hpp"
#include "game/contracts/ids/EconomyIds.hpp"
#include "game/core/localization/TextKey.hpp"
#include "game/progression/LevelProgressionService.hpp"

struct LevelUpCard
{
    SpriteName picture;
    TextKey name; // money shows its amount instead

    static void Describe(Fields<LevelUpCard>& fields);
};

struct LevelUpPopupSettings : SettingsAsset
{
    static constexpr SettingsFile File = "level-up-popup";

    OrderedMap<UnlockableId, LevelUpCard> unlockables;
    OrderedMap<ExtraLevelUpReward, LevelUpCard> extraRewards;
    OrderedMap<Currency, LevelUpCard> currencies;

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<LevelUpPopupSettings>& fields);
};
