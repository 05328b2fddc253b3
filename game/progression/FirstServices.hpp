// What the hero can do before skills, gear and stable have services of their own: the values of the first day, read
// from the balance. Stats, horses and equipment replace these.
#pragma once

#include "engine/base/Owner.hpp"
#include "game/contracts/HeroServices.hpp"

class Config;
class IConfigService;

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
