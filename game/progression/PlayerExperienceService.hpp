// Turns experience into the hero's level. Only the experience is saved; the level follows from it and the balance.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Experience.hpp"
#include "game/progression/HeroRules.hpp"
#include "game/progression/LevelProgressionService.hpp"

class Config;
struct ProgressionData;

class PlayerExperienceService : public IExperienceService, public ILevelProvider, public Owner
{
public:
    void Construct();
    void Initialize();

    int GetLevel() const override { return _heroLevels.GetLevelAt(GetExperience()); }
    std::int64_t GetProgress() const override;
    std::int64_t GetTarget() const override;
    // Of all levels together.
    std::int64_t GetExperience() const;
    // What is missing to that level, or to the last one if there are fewer.
    std::int64_t GetExperienceToGetToLevel(int level) const;

    LevelLockType GetLevelLockType() const override { return LevelLockType::Trailhand; }
    int GetCurrentLevel() const override { return GetLevel(); }
    std::optional<int> FindUnlockLevel(UnlockableId id) const override;

private:
    void OnGain(const GainExperienceEvent& event);
    void RiseTo(int level, int from);

    Needed<ProgressionData> _record;
    Needed<const Config> _config;
    Needed<LevelProgressionService> _levels;
    Needed<EventManager> _events;
    HeroLevels _heroLevels;
};
