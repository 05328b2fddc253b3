// What is said about levels: asked for, entered, ready.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/base/Geometry.hpp"

#include <optional>
#include <string>

class GameLevel;

DEFINE_ENUM(GameLevelType, BiomeArea, BossArea, PredatorCaveArea);
DEFINE_ENUM(LevelLoadReason, Default, Death, BossTimerFinished, BossDefeated, FastTravelMap, Cheat, PredatorCaveExit,
            PredatorCaveTimerFinished);

// The hero is to appear there, or where the level puts newcomers.
struct TrailhandSpawnEvent
{
    std::optional<Vector2> spawnPosition;
};

// A level is ready, its hero too. The screen is still covered.
struct GameLevelLoadedEvent
{
    GameLevel& gameLevel;
    GameLevelType gameLevelType;
    LevelLoadReason levelLoadReason;
    std::int64_t loadTime; // milliseconds
};

// The player sees the level and can act.
struct GameLevelLoadedTransitionFinishedEvent
{
};

// The hero is about to leave for another place.
struct FastTravelStartedEvent
{
};
