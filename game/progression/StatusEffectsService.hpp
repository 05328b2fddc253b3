// What wears the hero down, from 0 to 100: so far the cold. Above its threshold it tells on his stats; better clothes
// push the threshold up and take the edge off it. Each level begins without.
#pragma once

#include "engine/base/BindableProperty.hpp"
#include "engine/base/EventManager.hpp"
#include "game/contracts/StatModifier.hpp"
#include "game/contracts/StatusEffects.hpp"

#include <map>

class Config;
class StatsService;
struct GameLevelLoadedEvent;
struct TrailhandStatChangedEvent;

class StatusEffectInfo
{
public:
    StatusEffectInfo(StatusEffect effect, float threshold, EventManager& events);

    StatusEffect GetStatusEffect() const { return _effect; }
    const IBindableProperty<float>& GetCurrentValue() const { return _value; }
    const IBindableProperty<float>& GetThreshold() const { return _threshold; }
    bool IsOverThreshold() const { return _isOverThreshold; }

    void ChangeValue(float delta) { SetValue(_value.GetValue() + delta); }
    void SetValue(float value);
    // One outside of 0 to 100 is ignored.
    void SetThreshold(float threshold);

private:
    void Tell();

    const StatusEffect _effect;
    EventManager* _events;
    BindableProperty<float> _value{0}, _threshold{100};
    bool _isOverThreshold = false;
    bool _isActive = false;
};

// It began, or is over.
struct StatusEffectStateChangedEvent
{
    const StatusEffectInfo& info;
    bool isActive;
};

class StatusEffectsService : public Owner
{
public:
    void Initialize();

    const StatusEffectInfo& GetInfo(StatusEffect effect) const { return _effects.at(effect); }
    void ChangeStatusEffectValue(StatusEffect effect, float delta) { _effects.at(effect).ChangeValue(delta); }
    bool IsStatusEffectOverThreshold(StatusEffect effect) const { return GetInfo(effect).IsOverThreshold(); }
    // The first that tells on him; None if none does.
    StatusEffect GetActiveStatus() const;
    // How much is added in a second in such an area.
    float GetChangePerSecond(StatusEffect effect, StatusEffectAreaType area) const;

private:
    float GetStatusEffectActiveThreshold(StatusEffect effect) const;
    std::vector<StatModifier> GetStatusEffectStatModifiers(StatusEffect effect) const;
    void Apply(const StatusEffectInfo& info);

    void OnThreshold(const StatusEffectThresholdStateChangedEvent& event) { Apply(GetInfo(event.statusEffect)); }
    void OnStatChanged(const TrailhandStatChangedEvent& event);
    void OnLevelLoaded(const GameLevelLoadedEvent& event);

    Needed<const Config> _config;
    Needed<StatsService> _stats;
    Needed<EventManager> _events;
    std::map<StatusEffect, StatusEffectInfo> _effects;
};
