// What the hero can do: his base values, and what gear, skills, horse, cold and food change about them. Each of these
// is a source, and what a source states replaces what it had stated before: nothing ever counts twice.
//
//     stats.SetModifiers({StatSource::Horse}, horse.statModifiers, StatChangeReason::Horse);
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/StatModifier.hpp"
#include "game/core/time/CountdownTimer.hpp"

#include <map>
#include <span>

class Config;
class EquipmentService;
class SkillsService;
struct EquipmentChangedEvent;
struct EquipmentUpgradedEvent;
struct ItemConsumedEvent;
struct SkillLevelUpEvent;

struct StatSource
{
    enum Kind
    {
        Base,
        Equipment, // with the slot
        Skill,     // with the skill
        Horse,
        Effect, // with the status effect
        Food    // with the item
    };
    Kind kind;
    std::int32_t which = 0;

    auto operator<=>(const StatSource&) const = default;
};

class StatsService : public IStatsService, public Owner
{
public:
    void Initialize();

    float Get(TrailhandStatId stat) const override;
    // Without modifiers it states nothing any more. Each stat that it touches or touched is told of once.
    void SetModifiers(StatSource source, std::span<const StatModifier> modifiers, StatChangeReason reason);
    // False only for stamina while nobody sprints in this game.
    bool IsStatActive(TrailhandStatId stat) const;

private:
    struct Modifier
    {
        StatSource source;
        StatModifier change;
    };

    void OnEquipmentChanged(const EquipmentChangedEvent& event);
    void OnEquipmentUpgraded(const EquipmentUpgradedEvent& event);
    void OnItemConsumed(const ItemConsumedEvent& event);
    void OnSkillLevelUp(const SkillLevelUpEvent& event);
    void OnHorseChanged(const HorseChangedEvent& event) { TakeHorse(event.horse); }
    void TakeEquipment(ItemSpecificType slot);
    void TakeSkill(SkillId skill);
    void TakeHorse(const HorseRow* horse);
    void Compute(TrailhandStatId stat);

    Needed<const Config> _config;
    Needed<EquipmentService> _equipment;
    Needed<SkillsService> _skills;
    Needed<const ITrailhandService> _trailhand;
    Needed<DelayedCalls> _calls;
    Needed<ITimeProviderService> _calendar;
    Needed<EventManager> _events;

    std::vector<Modifier> _modifiers;
    std::array<float, MembersOf<TrailhandStatId>().size()> _values{}; // in the order of the list
    std::map<ItemId, CountdownTimer> _meals;                          // what still works; it ends with the game
};
