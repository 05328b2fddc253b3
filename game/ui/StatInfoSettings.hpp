// How the stats of hero, items and horses are called, drawn and written: content/settings/stat-info.json.
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/OrderedMap.hpp"
#include "engine/render/SpriteName.hpp"
#include "game/contracts/StatModifier.hpp"
#include "game/core/localization/TextKey.hpp"

class IStatsService;
class Localization;

struct StatInfo
{
    SpriteName icon;
    TextKey name;
    bool biggerValueIsBetter = true;

    static void Describe(Fields<StatInfo>& fields);
};

struct StatInfoSettings : SettingsAsset
{
    static constexpr SettingsFile File = "stat-info";

    OrderedMap<InternalStatId, StatInfo> stats;

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<StatInfoSettings>& fields);
};

// "35", "6%", "0.6s". Empty for what has no number that a player could use.
std::string GetStatVisualValue(const Localization& texts, InternalStatId stat, float value,
                               TrailhandStatAction action = TrailhandStatAction::Add);
std::string GetStatVisualValue(const Localization& texts, const StatModifier& modifier);
// What the hero has of it now.
std::string GetTrailhandStatVisualValue(const Localization& texts, const IStatsService& stats, TrailhandStatId stat);
