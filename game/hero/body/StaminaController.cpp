#include "game/hero/body/StaminaController.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/input/InputActions.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/contracts/Features.hpp"
#include "game/contracts/HeroDeeds.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/TrailhandSkillController.hpp"
#include "game/hero/body/TrailhandStateController.hpp"

namespace
{
constexpr const char* Sprint = "Sprint";
constexpr const char* StaminaDepleted = "StaminaDepleted";
constexpr float LongestBreath = 4; // seconds, whatever becomes of the animation
} // namespace

void StaminaController::Construct()
{
    _sprint = &_actions->GetSet("Player").GetAction("Sprint");
    _settings = &_config->trailhandSettings;
}

void StaminaController::Awake()
{
    TakeMaxStamina();
    _depletedRecoveryPerSecond = _max / std::max(_settings->staminaFullyDepletedRecoverTime, 0.1f);
    _trailhand->killed.Listen(*this, [this] { SetEnabled(false); });
}

void StaminaController::OnEnable()
{
    _events->AddListener<&StaminaController::OnStatChanged>(this);
    _state->staminaDepletedAnimationFinished.AddListener<&StaminaController::CatchBreath>(this);
}

void StaminaController::OnDisable()
{
    _events->RemoveListener<&StaminaController::OnStatChanged>(this);
    _state->staminaDepletedAnimationFinished.RemoveListener<&StaminaController::CatchBreath>(this);
    CatchBreath();
    _trailhand->speedMultiplier.Remove(Sprint);
    _isSprinting.SetValue(false);
}

void StaminaController::Update()
{
    StepSprint();
    const float seconds = _clocks->GetDelta();
    if (_isSprinting.GetValue())
        Change(-_settings->staminaConsumePerSecond * _stats->GetStaminaConsumptionMultiplier() * seconds);
    else if (_canRecover && !IsFull())
        Change((_wasDepleted ? _depletedRecoveryPerSecond : _settings->staminaRecoveryPerSecond) * seconds);
}

void StaminaController::StepSprint()
{
    const bool canSprint =
        _sprint->IsPressed() && _features->IsUnlocked(Feature::Sprint) && !_skills->ShouldBlockSprint();
    if (canSprint == _isSprinting.GetValue() || _wasDepleted)
        return;
    _isSprinting.SetValue(canSprint);
    if (!canSprint)
    {
        _trailhand->speedMultiplier.Remove(Sprint);
        return RecoverIn(_settings->staminaRecoveryDelay);
    }
    _recovery.Cancel();
    _canRecover = false;
    _trailhand->speedMultiplier.Add(Sprint, _settings->sprintMultiplier);
    _events->Raise(SprintPerformedEvent());
}

void StaminaController::RecoverIn(float seconds)
{
    _recovery.Cancel();
    _canRecover = false;
    _recovery = _calls->In(*this, Clock::Real, seconds, [this] { _canRecover = true; });
}

void StaminaController::Change(float delta)
{
    _current = std::clamp(_current + delta, 0.0f, _max);
    if (const bool isLow = _current <= _settings->staminaLowThreshold && !IsFull(); isLow != _isLow.GetValue())
        _isLow.SetValue(isLow);
    staminaChanged.Notify(_current);
    if (_current <= 0 && delta < 0 && !_wasDepleted)
        Deplete();
    if (IsFull() && std::exchange(_wasDepleted, false))
        staminaRecovered.Notify();
}

void StaminaController::Deplete()
{
    _wasDepleted = true;
    _isSprinting.SetValue(false);
    _trailhand->speedMultiplier.Remove(Sprint);
    RecoverIn(_settings->staminaFullyDepletedRecoveryDelay);
    if (!std::exchange(_isExhausted, true))
    {
        _trailhand->speedMultiplier.Add(StaminaDepleted, 0);
        _sprint->SetEnabled(false);
        _breath = _calls->In(*this, Clock::Game, LongestBreath, [this] { CatchBreath(); });
        exhausted.Notify();
    }
    staminaDepleted.Notify();
}

// He can move again. Also if his body has changed meanwhile, with whatever animation it had.
void StaminaController::CatchBreath()
{
    if (!std::exchange(_isExhausted, false))
        return;
    _breath.Cancel();
    _trailhand->speedMultiplier.Remove(StaminaDepleted);
    _sprint->SetEnabled(true);
}

// --- how much there is

// A full bar stays full.
void StaminaController::TakeMaxStamina()
{
    const bool wasFull = IsFull();
    const float added = _stats->GetStaminaMax() - _max;
    _max += added;
    Change(wasFull ? std::max(added, _max - _current) : std::min(_max - _current, 0.0f));
}

void StaminaController::OnStatChanged(const TrailhandStatChangedEvent& event)
{
    if (event.statId == TrailhandStatId::StaminaMax)
        TakeMaxStamina();
}
