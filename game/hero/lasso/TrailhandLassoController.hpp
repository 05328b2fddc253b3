// The hero's lasso: when cattle is near it spins by itself, flies, and catches if it is strong enough. What it caught
// is dragged along, and slows him, until it is delivered or let go.
#pragma once

#include "engine/base/BindableProperty.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Random.hpp"
#include "engine/base/StateMachine.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/Templates.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/Levels.hpp"
#include "game/hero/ITrailhandSkill.hpp"

class CattleEntity;
class EquipmentService;
class Feedbacks;
class Lasso;
class Line;
class LassoTargetReticle;
class Localization;
class Physics;
class TrailhandEntity;
class TrailhandLassoTargetChecker;
struct EquipmentChangedEvent;

// How much is dragged changed.
struct DragCapacityChangedEvent
{
    bool isOverCapacityLimit;
};

class TrailhandLassoController : public Component, public ITrailhandSkill
{
public:
    static void Describe(Fields<TrailhandLassoController>& fields);

    // As they were caught.
    const std::vector<CattleEntity*>& GetAttachedCattle() const { return _attachedCattle; }
    bool IsCarryingCattle() const { return !_attachedCattle.empty(); }
    bool IsOverCapacityLimit() const { return _normalizedDragWeight.GetValue() >= 1; }
    bool IsSpinning() const { return _isSpinning; }
    // Without luck.
    bool IsStrongEnoughFor(const CattleEntity& cattle) const;
    // What is dragged, as a part of what he can drag.
    const IBindableProperty<float>& GetNormalizedDragWeight() const { return _normalizedDragWeight; }

    void Detach(const std::vector<CattleEntity*>& cattle);
    // Also from whom the lasso flies to at the moment.
    void DetachAll();

    bool IsIdle() const override { return _states.GetState() == State::Idle; }
    bool IsBlocking() const override { return _states.GetState() == State::Throwing; }
    // Only fighting is more urgent.
    bool CanBeInterruptedBySkill(const ITrailhandSkill& other) const override;
    bool TryPerform() override;
    void Interrupt() override;

    Signal<bool> lassoSpinStateChanged;

protected:
    void Awake() override;
    void OnEnable() override;
    void Start() override;
    void Update() override;
    void OnDisable() override;

private:
    enum class State
    {
        Idle,
        PreparingToSpin,
        Spinning,
        Throwing,
        Returning,
        PreparingToIdle
    };

    void AddStates();
    void SetupLasso(ItemId lasso);
    void SetSpinning(bool isSpinning);
    void StopSpinning();
    void CancelSpinAndGoToIdle();
    void FadeRange(bool isVisible);
    bool CatchesAll() const;

    bool CanBeCaught(const CattleEntity& cattle) const;
    CattleEntity* FindTarget() const;
    void TellMissingLasso();
    void StartSpinning();
    void UpdateSpinning();
    void StartThrowing();
    void FinishThrow();
    void UpdateTimeToLock();
    bool TryCatchCattle(int power, CattleEntity& cattle);
    void CatchCattle(CattleEntity& cattle);
    void CatchOthers(int power);
    std::string Say(const char* key) const;

    void OnCattleEnteredRange(CattleEntity& cattle);
    void OnCattleLeftRange(CattleEntity& cattle);
    void OnCattleDetached(CattleEntity& cattle);
    void UpdateDragParameters();
    void OnEquipmentChanged(const EquipmentChangedEvent& event);
    void OnHorseChanged(const HorseChangedEvent& event);
    void OnStatChanged(const TrailhandStatChangedEvent& event);
    void OnFastTravelStarted(const FastTravelStartedEvent&) { DetachAll(); }

    Needed<TrailhandEntity> _trailhand;
    Needed<EventManager> _events;
    Needed<ITrailhandService> _service;
    Needed<EquipmentService> _equipment;
    Needed<IStatsService> _stats;
    Needed<Templates> _templates;
    Needed<Physics> _physics;
    Needed<IRandom> _random;
    Needed<const Clocks> _clocks;
    Needed<Tweens> _tweens;
    Needed<DelayedCalls> _calls;
    Needed<Feedbacks> _feedbacks;
    Needed<const Localization> _texts;

    TemplateName _ropeTemplate;
    Ref<TrailhandLassoTargetChecker> _targetChecker;
    Ref<LassoTargetReticle> _reticle;
    Ref<Lasso> _lasso;
    Ref<Line> _range;
    Colour _rangeColour = Colour::FromHex(0xFFF5DC), _rangeColourForAll = Colour::FromHex(0xFF7A3D);
    float _toastStrongerLassoDelay = 0.25f;

    StateMachine<State> _states;
    std::vector<Ref<CattleEntity>> _cattleInRange; // as they came
    std::vector<CattleEntity*> _attachedCattle;    // their ropes tell of their end
    Ref<CattleEntity> _target;
    ItemId _currentLasso = ItemId::None;
    std::string _ropePattern;
    Tween _rangeFade, _spinFeedback;
    float _timer = 0;
    float _timeToLock = 0;
    BindableProperty<float> _normalizedDragWeight{0.0f};
    bool _isSpinning = false;
    bool _wasToldOfLasso = false;
};
