// A blow: the hero turns to whoever is nearest, strikes all in front of him, pushes them away, and rests a moment.
#pragma once

#include "engine/base/Hold.hpp"
#include "engine/base/StateMachine.hpp"
#include "game/hero/weapons/BaseAttackController.hpp"

class Entity;
class Feedbacks;
class Physics;

class MeleeAttackController : public BaseAttackController
{
public:
    void SetWeapon(const WeaponRow* weapon, bool isFirst) override;
    bool IsIdle() const override { return _states.GetState() == State::Idle; }
    void Attack() override { _states.SetState(State::Attack); }
    bool HasTarget() override;

protected:
    void Awake() override;
    void Update() override { _states.Update(); }

private:
    enum class State
    {
        Idle,
        Attack,
        Cooldown
    };
    void Begin();
    void Aim();
    void Strike();

    Needed<const Physics> _physics;
    Needed<Feedbacks> _feedbacks;
    StateMachine<State> _states;
    Ref<Entity> _target;
    Vector2 _direction{0};
    Hold _look; // until the blow has been seen
};
