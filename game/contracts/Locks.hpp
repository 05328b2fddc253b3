// What has to be reached before something can be bought, made or raised.
#pragma once

#include "game/contracts/ids/HeroIds.hpp"
#include "game/contracts/ids/WorldIds.hpp"

template <class Record>
class Fields;

// Open once that progression stands at the level or above. One of type None never opens.
struct LevelLock
{
    LevelLockType levelLockType = LevelLockType::Trailhand;
    int level = 0;

    // Asks for nothing.
    bool IsDefault() const { return levelLockType == LevelLockType::Trailhand && level == 0; }
    bool operator==(const LevelLock&) const = default;
    static void Describe(Fields<LevelLock>& fields);
};

// Shut while the building stands below the level. Without a building it is always open.
struct BuildingUpgradeLock
{
    BuildingId buildingId = BuildingId::None;
    int upgradeLevel = 0;

    bool operator==(const BuildingUpgradeLock&) const = default;
    static void Describe(Fields<BuildingUpgradeLock>& fields);
};
