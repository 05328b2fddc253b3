// What the hero can do and rides, for all who act by it. The services behind these keep it; here is only what is asked.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/scene/Ref.hpp"
#include "game/contracts/ids/CreatureIds.hpp"
#include "game/contracts/ids/HeroIds.hpp"
#include "game/contracts/ids/ItemIds.hpp"

class GameObject;
struct HorseRow;

// All modifiers of gear, skills and horse included.
class IStatsService
{
public:
    virtual ~IStatsService() = default;
    virtual int GetHealthMax() const = 0;
    virtual float GetSpeed() const = 0; // on foot, world units a second
    virtual float GetTotalSpeedMultiplier() const = 0;
    virtual float GetCriticalChance() const = 0; // 0 to 100
    virtual int GetLassoPower() const = 0;
    virtual float GetLassoingSpeedMultiplier() const = 0; // of the time that it takes
    virtual float GetLassoRangeMultiplier() const = 0;
    virtual float GetDragCapacity() const = 0;
};

DEFINE_ENUM(StatChangeReason, Default, TrailhandSkill);

struct TrailhandStatChangedEvent
{
    TrailhandStatId statId;
    StatChangeReason reason;
};

class ITrailhandService
{
public:
    virtual ~ITrailhandService() = default;
    // Null on foot.
    virtual const HorseRow* GetCurrentHorse() const = 0;
    // The lasso at the saddle; None without one.
    virtual ItemId GetCurrentLasso() const = 0;
};

// Another horse, or none.
struct HorseChangedEvent
{
    const HorseRow* horse;
};
struct LassoChangedEvent
{
    ItemId lasso;
};
