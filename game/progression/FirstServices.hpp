// What the hero can do before skills, gear and stable have services of their own: the values of the first day, read
// from the balance. Stats, horses, equipment and experience replace these.
#pragma once

#include "engine/base/Owner.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/IGameActionsService.hpp"

class Config;
class EventManager;
class IConfigService;
class IPlayerDataService;

class FirstStatsService : public IStatsService, public Owner
{
public:
    void Construct(IConfigService& config);

    int GetHealthMax() const override;
    float GetSpeed() const override;
    float GetTotalSpeedMultiplier() const override { return 1; }
    float GetCriticalChance() const override { return 0; }
    int GetLassoPower() const override;
    float GetLassoingSpeedMultiplier() const override { return 1; }
    float GetLassoRangeMultiplier() const override { return 1; }
    float GetDragCapacity() const override;

private:
    const Config* _config = nullptr;
};

class FirstTrailhandService : public ITrailhandService, public Owner
{
public:
    void Construct(IConfigService& config);

    const HorseRow* GetCurrentHorse() const override;
    ItemId GetCurrentLasso() const override;

private:
    const Config* _config = nullptr;
};

// Counts what is gained. Reaching a level gives nothing yet.
class FirstExperienceService : public IExperienceService, public Owner
{
public:
    void Construct(IConfigService& config, IPlayerDataService& record, EventManager& events);

    int GetLevel() const override { return Find().level; }
    std::int64_t GetProgress() const override { return Find().progress; }
    std::int64_t GetTarget() const override { return Find().target; }

private:
    struct Standing
    {
        int level;
        std::int64_t progress, target;
    };
    Standing Find() const;
    void OnGain(const GainExperienceEvent& event);

    const Config* _config = nullptr;
    IPlayerDataService* _record = nullptr;
    EventManager* _events = nullptr;
};

// Nothing has happened yet.
class FirstGameActionsService : public IGameActionsService, public Owner
{
public:
    int GetTimesTriggered(const std::string&) const override { return 0; }
};
