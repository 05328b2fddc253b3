// How far the player has raised his buildings: steps above the level that each begins at.
#pragma once

#include "engine/base/Rounding.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/playerdata/record/WorldData.hpp"

inline int GetFirstBuildingLevel(const Config& config, BuildingId building)
{
    const auto levels = config.GetLevels(building);
    return levels.empty() ? 0 : levels.front()->buildingLevel;
}

inline int CountBuildingUpgrades(const Config& config, const BuildingsData& record, BuildingId building)
{
    return std::max(record.buildingsLevel.Get(building) - GetFirstBuildingLevel(config, building), 0);
}

inline std::int64_t CountBuildingUpgrades(const Config& config, const BuildingsData& record)
{
    std::int64_t count = 0;
    for (const BuildingRow& row : config.buildings)
        count += CountBuildingUpgrades(config, record, row.buildingId);
    return count;
}
