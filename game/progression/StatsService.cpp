#include "game/progression/StatsService.hpp"

#include "game/config/Config.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/Home.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/progression/HeroRules.hpp"
#include "game/progression/SkillsService.hpp"

namespace
{
std::size_t PlaceOf(TrailhandStatId stat)
{
    const auto members = MembersOf<TrailhandStatId>();
    std::size_t place = 0;
    while (place + 1 < members.size() && members[place].value != stat)
        ++place;
    return place;
}
} // namespace

void StatsService::Initialize()
{
    SetModifiers({StatSource::Base}, GetBaseStats(_config->trailhandSettings), StatChangeReason::Default);
    for (const auto& [slot, name] : MembersOf<ItemSpecificType>())
        TakeEquipment(slot);
    for (const SkillId skill : _skills->GetAllSkills())
        TakeSkill(skill);
    TakeHorse(_trailhand->GetCurrentHorse());
    _skills->skillUnlocked.AddListener<&StatsService::TakeSkill>(this);
    _events->AddListener<&StatsService::OnSkillLevelUp>(this);
    _events->AddListener<&StatsService::OnHorseChanged>(this);
    _events->AddListener<&StatsService::OnEquipmentChanged>(this);
    _events->AddListener<&StatsService::OnEquipmentUpgraded>(this);
    _events->AddListener<&StatsService::OnItemConsumed>(this);
}

float StatsService::Get(TrailhandStatId stat) const
{
    return _values[PlaceOf(stat)];
}

void StatsService::SetModifiers(StatSource source, std::span<const StatModifier> modifiers, StatChangeReason reason)
{
    std::vector<TrailhandStatId> touched;
    const auto touch = [&](TrailhandStatId stat) {
        AddOnce(touched, stat);
    };
    std::erase_if(_modifiers, [&](const Modifier& known) {
        if (known.source != source)
            return false;
        touch(known.change.trailhandStatId);
        return true;
    });
    for (const StatModifier& modifier : modifiers)
    {
        touch(modifier.trailhandStatId);
        _modifiers.push_back({source, modifier});
    }
    for (const TrailhandStatId stat : touched)
        Compute(stat);
    for (const TrailhandStatId stat : touched)
        _events->Raise(TrailhandStatChangedEvent{stat, reason});
}

void StatsService::Compute(TrailhandStatId stat)
{
    StatSum sum(stat);
    for (const Modifier& modifier : _modifiers)
        sum.Add(modifier.change);
    _values[PlaceOf(stat)] = sum.Get();
}

bool StatsService::IsStatActive(TrailhandStatId stat) const
{
    return stat != TrailhandStatId::StaminaMax || _config->featureSettings.sprintActive;
}

// --- gear

void StatsService::TakeEquipment(ItemSpecificType slot)
{
    SetModifiers({StatSource::Equipment, static_cast<std::int32_t>(slot)}, _equipment->GetStatModifiers(slot),
                 StatChangeReason::Default);
}

void StatsService::OnEquipmentChanged(const EquipmentChangedEvent& event)
{
    TakeEquipment(event.slot);
}

void StatsService::OnEquipmentUpgraded(const EquipmentUpgradedEvent& event)
{
    TakeEquipment(event.slot);
}

// --- skills and horse

void StatsService::TakeSkill(SkillId skill)
{
    const StatModifier* const modifier = _skills->FindStatModifier(skill);
    SetModifiers({StatSource::Skill, static_cast<std::int32_t>(skill)}, {modifier, modifier ? 1u : 0u},
                 StatChangeReason::TrailhandSkill);
}

void StatsService::OnSkillLevelUp(const SkillLevelUpEvent& event)
{
    TakeSkill(event.skillId);
}

void StatsService::TakeHorse(const HorseRow* horse)
{
    SetModifiers({StatSource::Horse}, horse ? std::span(horse->statModifiers) : std::span<const StatModifier>(),
                 StatChangeReason::Horse);
}

// --- food

// More of the same lasts as long again, and is no stronger.
void StatsService::OnItemConsumed(const ItemConsumedEvent& event)
{
    const ConsumableRow* const food = _config->FindConsumable(event.itemId);
    if (!food || !food->statModifier.IsValid())
        return;
    const auto seconds = food->duration.seconds;
    const auto known = _meals.find(event.itemId);
    if (known != _meals.end() && known->second.IsRunning())
        return known->second.Init(seconds);

    const StatSource source{StatSource::Food, static_cast<std::int32_t>(event.itemId)};
    const auto [meal, isNew] = _meals.try_emplace(event.itemId, *_calls, *_calendar);
    CountdownTimer& timer = meal->second;
    if (isNew)
        timer.countdownCompleted.Listen(*this, [this, source] { SetModifiers(source, {}, StatChangeReason::Default); });
    SetModifiers(source, std::span(&food->statModifier, 1), StatChangeReason::Default);
    timer.Init(seconds);
    _events->Raise(ItemEffectsAppliedEvent{event.itemId, timer});
}
