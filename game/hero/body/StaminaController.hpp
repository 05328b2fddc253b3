// The hero's breath: sprinting takes it, rest gives it back. Who runs until nothing is left stands still until he has
// caught his breath, and does not sprint again before all of it is back.
#pragma once

#include "engine/base/BindableProperty.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/HeroServices.hpp"

class Clocks;
class Config;
class IFeatures;
class InputAction;
class InputActions;
class TrailhandEntity;
class TrailhandSkillController;
class TrailhandStateController;
struct TrailhandSettingsRow;

class StaminaController : public Component
{
public:
    void Construct() override;

    float GetMaxStamina() const { return _max; }
    float GetCurrentStamina() const { return _current; }
    bool IsFull() const { return _max <= _current; }
    bool IsExhausted() const { return _isExhausted; }
    const IBindableProperty<bool>& GetIsSprinting() const { return _isSprinting; }
    const IBindableProperty<bool>& GetIsStaminaLow() const { return _isLow; }

    Signal<float> staminaChanged;
    Signal<> staminaDepleted;
    Signal<> exhausted; // he stands still from now on
    Signal<> staminaRecovered;

protected:
    void Awake() override;
    void OnEnable() override;
    void Update() override;
    void OnDisable() override;

private:
    void OnStatChanged(const TrailhandStatChangedEvent& event);
    void CatchBreath();
    void StepSprint();
    void Change(float delta);
    void Deplete();
    void TakeMaxStamina();
    void RecoverIn(float seconds);

    Needed<InputActions> _actions;
    Needed<const Config> _config;
    Needed<TrailhandEntity> _trailhand;
    InputAction* _sprint = nullptr;
    Needed<TrailhandStateController> _state;
    Needed<TrailhandSkillController> _skills;
    Needed<IStatsService> _stats;
    const TrailhandSettingsRow* _settings = nullptr;
    Needed<const Clocks> _clocks;
    Needed<DelayedCalls> _calls;
    Needed<EventManager> _events;
    Needed<const IFeatures> _features;

    float _max = 0, _current = 0;
    float _depletedRecoveryPerSecond = 0;
    bool _canRecover = false;
    bool _wasDepleted = false; // until all of it is back
    bool _isExhausted = false; // until he moves again
    BindableProperty<bool> _isSprinting{false}, _isLow{false};
    DelayedCall _recovery, _breath;
};
