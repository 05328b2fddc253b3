// Arenas and caves: a fight against the clock.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "game/contracts/ids/WorldIds.hpp"

#include <string>

class CountdownTimer;
class NonPlayerEntity;

DEFINE_ENUM(SpecialAreaLevelResult, EnemiesDefeated, TrailhandKilled, TimerExpired);

struct BossLevelStartedEvent
{
    CountdownTimer& levelCountdownTimer;
    int timerFinishingAnimationTriggerSecond; // seconds left when it begins to hurry
    NonPlayerEntity* boss = nullptr;
};
struct BossLevelFinishedEvent
{
    BiomeId biomeId;
    SpecialAreaLevelResult result;
};
struct PredatorCaveStartedEvent
{
    CountdownTimer& levelCountdownTimer;
    int timerFinishingAnimationTriggerSecond;
};
struct PredatorCaveFinishedEvent
{
    std::string predatorCaveId;
    SpecialAreaLevelResult result;
};
