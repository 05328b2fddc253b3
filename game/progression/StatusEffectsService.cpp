#include "game/progression/StatusEffectsService.hpp"

#include "game/config/Config.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/contracts/Levels.hpp"
#include "game/progression/StatsService.hpp"

StatusEffectInfo::StatusEffectInfo(StatusEffect effect, float threshold, EventManager& events)
    : _effect(effect), _events(&events)
{
    SetThreshold(threshold);
}

void StatusEffectInfo::SetValue(float value)
{
    _value.SetValue(std::clamp(value, 0.0f, 100.0f));
    Tell();
    const bool isActive = _value.GetValue() > 0;
    if (std::exchange(_isActive, isActive) != isActive)
        _events->Raise(StatusEffectStateChangedEvent{*this, isActive});
}

void StatusEffectInfo::SetThreshold(float threshold)
{
    if (threshold < 0 || threshold > 100)
        return;
    _threshold.SetValue(threshold);
    Tell();
}

void StatusEffectInfo::Tell()
{
    const bool isOver = _value.GetValue() > _threshold.GetValue();
    if (std::exchange(_isOverThreshold, isOver) != isOver)
        _events->Raise(StatusEffectThresholdStateChangedEvent{_effect, isOver});
}

void StatusEffectsService::Initialize()
{
    for (const auto& [effect, name] : MembersOf<StatusEffect>())
        if (effect != StatusEffect::None)
            _effects.try_emplace(effect, effect, GetStatusEffectActiveThreshold(effect), *_events);
    _events->AddListener<&StatusEffectsService::OnThreshold>(this);
    _events->AddListener<&StatusEffectsService::OnStatChanged>(this);
    _events->AddListener<&StatusEffectsService::OnLevelLoaded>(this);
}

StatusEffect StatusEffectsService::GetActiveStatus() const
{
    for (const auto& [effect, info] : _effects)
        if (info.IsOverThreshold())
            return effect;
    return StatusEffect::None;
}

float StatusEffectsService::GetChangePerSecond(StatusEffect effect, StatusEffectAreaType area) const
{
    if (effect != StatusEffect::Frostbite)
        return 0;
    const TrailhandSettingsRow& hero = _config->trailhandSettings;
    return area == StatusEffectAreaType::Decrease ? hero.frostbiteDecreasePerSecond : hero.frostbiteIncreasePerSecond;
}

float StatusEffectsService::GetStatusEffectActiveThreshold(StatusEffect effect) const
{
    return effect == StatusEffect::Frostbite
               ? _config->trailhandSettings.frostbiteActiveThreshold * _stats->GetColdResistanceMultiplier()
               : 100;
}

// Each piece of protection takes the edge off one of its changes.
std::vector<StatModifier> StatusEffectsService::GetStatusEffectStatModifiers(StatusEffect effect) const
{
    if (effect != StatusEffect::Frostbite)
        return {};
    std::vector<StatModifier> modifiers = _config->trailhandSettings.frostbiteStatModifiers;
    for (StatModifier& modifier : modifiers)
        if (modifier.trailhandStatId == TrailhandStatId::TotalSpeedMultiplier)
            modifier.modifier *= _stats->GetHorseBlanketMultiplier();
        else if (modifier.trailhandStatId == TrailhandStatId::LassoingSpeed)
            modifier.modifier *= _stats->GetWarmGlovesMultiplier();
        else if (modifier.trailhandStatId == TrailhandStatId::ReloadTime)
            modifier.modifier *= _stats->GetGunOilMultiplier();
    return modifiers;
}

void StatusEffectsService::Apply(const StatusEffectInfo& info)
{
    const StatusEffect effect = info.GetStatusEffect();
    const auto modifiers = info.IsOverThreshold() ? GetStatusEffectStatModifiers(effect) : std::vector<StatModifier>();
    _stats->SetModifiers({StatSource::Effect, static_cast<std::int32_t>(effect)}, modifiers,
                         StatChangeReason::StatusEffect);
}

void StatusEffectsService::OnStatChanged(const TrailhandStatChangedEvent& event)
{
    if (event.statId == TrailhandStatId::ColdResistance)
        _effects.at(StatusEffect::Frostbite).SetThreshold(GetStatusEffectActiveThreshold(StatusEffect::Frostbite));
    if (event.statId == TrailhandStatId::HorseBlanket || event.statId == TrailhandStatId::WarmGloves ||
        event.statId == TrailhandStatId::GunOil)
        for (const auto& [effect, info] : _effects)
            if (info.IsOverThreshold())
                Apply(info);
}

void StatusEffectsService::OnLevelLoaded(const GameLevelLoadedEvent&)
{
    for (auto& [effect, info] : _effects)
        info.SetValue(0);
}
