// What the hero can do and rides, for all who act by it. The services behind these keep it; here is only what is asked.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/scene/Ref.hpp"
#include "game/contracts/ids/CreatureIds.hpp"
#include "game/contracts/ids/HeroIds.hpp"
#include "game/contracts/ids/ItemIds.hpp"

#include <algorithm>
#include <cmath>

class CountdownTimer;
struct HorseRow;

// What the hero can do, all modifiers of gear, skills, horse, cold and food included.
class IStatsService
{
public:
    virtual ~IStatsService() = default;
    // As the modifiers make it: a sum, or a percentage for what multiplies something. 0 without any.
    virtual float Get(TrailhandStatId stat) const = 0;

    int GetHealthMax() const { return GetWhole(TrailhandStatId::HealthMax); }
    float GetStaminaMax() const { return Get(TrailhandStatId::StaminaMax); }
    float GetCriticalChance() const { return Get(TrailhandStatId::CriticalChance); } // 0 to 100
    int GetAttackDamage() const { return GetWhole(TrailhandStatId::AttackDamage); }
    float GetSpeed() const { return Get(TrailhandStatId::Speed); } // on foot, world units a second
    float GetTotalSpeedMultiplier() const { return Raised(TrailhandStatId::TotalSpeedMultiplier); }
    float GetStaminaConsumptionMultiplier() const { return Lowered(TrailhandStatId::StaminaConsumption); }
    float GetReloadTimeMultiplier() const { return Lowered(TrailhandStatId::ReloadTime); }
    float GetLassoingSpeedMultiplier() const { return Lowered(TrailhandStatId::LassoingSpeed); } // of its time
    float GetLassoRangeMultiplier() const { return Raised(TrailhandStatId::LassoRange); }
    int GetLassoPower() const { return GetWhole(TrailhandStatId::LassoPower); }
    float GetDragCapacity() const { return Get(TrailhandStatId::DragCapacity); }
    float GetGatheringSpeedMultiplier() const { return Raised(TrailhandStatId::GatheringSpeed); }
    float GetCraftingSpeedMultiplier() const { return Lowered(TrailhandStatId::CraftingSpeed); } // of its time
    float GetChestRewardMultiplier() const { return Raised(TrailhandStatId::ChestReward); }
    float GetMuleDragCapacityMultiplier() const { return Raised(TrailhandStatId::MuleDragCapacity); }
    float GetMuleSpeedMultiplier() const { return Raised(TrailhandStatId::MuleSpeed); }
    int GetMuleSaddlebagCapacity() const
    {
        return static_cast<int>(std::nearbyint(Get(TrailhandStatId::MuleSaddlebagCapacity)));
    }
    float GetColdResistanceMultiplier() const { return Raised(TrailhandStatId::ColdResistance); }
    float GetWarmGlovesMultiplier() const { return Lowered(TrailhandStatId::WarmGloves); }
    float GetHorseBlanketMultiplier() const { return Lowered(TrailhandStatId::HorseBlanket); }
    float GetGunOilMultiplier() const { return Lowered(TrailhandStatId::GunOil); }
    float GetDryWoodMultiplier() const { return Raised(TrailhandStatId::DryWood); }
    int GetHandPower() const { return GetWhole(TrailhandStatId::HandPower); }
    int GetAxePower() const { return GetWhole(TrailhandStatId::AxePower); }
    int GetPickPower() const { return GetWhole(TrailhandStatId::PickPower); }

private:
    int GetWhole(TrailhandStatId stat) const { return static_cast<int>(std::floor(Get(stat))); }
    float Raised(TrailhandStatId stat) const { return 1 + Get(stat) / 100; }
    // Skill, horse and drinks may take off more than there is.
    float Lowered(TrailhandStatId stat) const { return std::max(1 - Get(stat) / 100, 0.0f); }
};

DEFINE_ENUM(StatChangeReason, Default, TrailhandSkill, Horse, StatusEffect);

struct TrailhandStatChangedEvent
{
    TrailhandStatId statId;
    StatChangeReason reason;
};

// Something eaten works for a while from now on.
struct ItemEffectsAppliedEvent
{
    ItemId itemId;
    CountdownTimer& timer;
};

class ITrailhandService
{
public:
    virtual ~ITrailhandService() = default;
    // Null on foot.
    virtual const HorseRow* GetCurrentHorse() const = 0;
};

// Another horse, or none.
struct HorseChangedEvent
{
    const HorseRow* horse;
    const HorseRow* previousHorse;
};
// The best horse was lent to the player for a while, and is taken back, unless he bought it.
struct PremiumHorseTrialStartedEvent
{
    float secondsDuration;
};
struct PremiumHorseTrialFinishedEvent
{
};

struct AutoLootStateChangedEvent
{
    bool isActive;
};
