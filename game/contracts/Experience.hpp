// The hero's experience, the levels it leads to, and what they open.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/scene/Ref.hpp"
#include "game/contracts/ids/HeroIds.hpp"
#include "game/contracts/ids/WorldIds.hpp"

class GameObject;

DEFINE_ENUM(ExperienceReason, Cheat, CatchCattle, KillPredator, KillEnemy, CompletePlayerJourneyTask, GatherItem);

// Gives it to the hero. Once it is said, he has it, and the level that it brings.
struct GainExperienceEvent
{
    std::int64_t experience;
    ExperienceReason reason;
    Ref<GameObject> source = nullptr; // where it is seen to come from; none: the hero
};

struct ExperienceChangedEvent
{
    int previousLevel;
    int currentLevel;
    std::int64_t previousExperience;
    std::int64_t currentExperience;
    ExperienceReason reason;

    bool IsLevelUp() const { return previousLevel < currentLevel; }
    std::int64_t GetDelta() const { return currentExperience - previousExperience; }
};

class IExperienceService
{
public:
    virtual ~IExperienceService() = default;
    virtual int GetLevel() const = 0; // from 1
    // Within the level, and how much it takes to leave it: 0 on the last one.
    virtual std::int64_t GetProgress() const = 0;
    virtual std::int64_t GetTarget() const = 0;
};

// The hero reached that level. What it pays is his already.
struct ProgressionLevelUpEvent
{
    LevelLockType levelLockType;
    int level;
};

// A level opened it, and nobody has shown it to the player yet. Told again at each start until somebody has.
struct UnlockableIdUnlockedEvent
{
    UnlockableId unlockableId;
};
