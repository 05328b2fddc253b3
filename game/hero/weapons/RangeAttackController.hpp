// Shots: a series of bursts at whoever is nearest, or, with some guns, a look around that marks several targets which
// are then served in turn. A magazine that is empty is filled again before the next attack.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/base/StateMachine.hpp"
#include "engine/physics/Physics.hpp"
#include "game/hero/weapons/BaseAttackController.hpp"

class Entity;
class EntityDetector;
class Feedbacks;
class IRandom;
class ObjectPools;
class WeaponRangeArea;
class WeaponTargetReticle;

class RangeAttackController : public BaseAttackController
{
public:
    static void Describe(Fields<RangeAttackController>& fields);

    void SetWeapon(const WeaponRow* weapon, bool isFirst) override;
    bool IsIdle() const override { return _states.GetState() == State::Idle; }
    void Attack() override;
    bool HasTarget() override;

    Signal<> reloadStarted;
    Signal<float> reloadUpdated; // 0 to 1
    Signal<> reloadFinished;

protected:
    void Awake() override;
    void Update() override;
    void OnDestroy() override { ForgetAll(); } // his targets may outlive him

private:
    enum class State
    {
        Idle,
        Bursts,
        Aiming, // marks its targets
        Shots,  // at each of them
        Cooldown,
        Reload
    };
    using Marked = std::pair<Ref<Entity>, Ref<WeaponTargetReticle>>;

    EntityDetector& GetDetector() const;
    bool IsCovered(const Entity& entity);
    Entity* FindClosest();
    int GetMostTargets() const;
    void FollowTargets();
    void Mark(Entity& entity);
    void Forget(std::size_t place);
    void ForgetAll();

    void StepBursts();
    void StepAiming();
    void StepShots();
    void StepReload();
    void ShootNextTarget();
    void Shoot(std::size_t place, int projectiles);
    void EndAttack();

    Needed<ObjectPools> _pools;
    Needed<IRandom> _random;
    Needed<Feedbacks> _feedbacks;
    Needed<const Physics> _physics;
    Ref<WeaponRangeArea> _rangeArea;

    StateMachine<State> _states;
    std::vector<Marked> _targets;
    std::vector<Vector2> _lastSeen; // of each: who has gone is shot at where he was
    std::vector<ColliderHit> _found;
    int _left = 0;         // bursts or shots of this attack
    std::size_t _next = 0; // whose turn it is
    int _shotsForTarget = 0;
    int _loadedAmmo = 0;
    NameIn<Feedbacks> _shotFeedback; // of the gun in his hand
};
