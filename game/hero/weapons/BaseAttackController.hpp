// How the hero attacks with the weapon in his hand: by blows or by shots, a class each. One attack runs to its end,
// unless he takes another weapon.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/HeroServices.hpp"

class Clocks;
struct WeaponRow;
class TrailhandEntity;
class TrailhandStateController;
class TrailhandWeaponController;

class BaseAttackController : public Component
{
public:
    // Null puts it away. `isFirst`: he has it from the start, so it is loaded.
    virtual void SetWeapon(const WeaponRow* weapon, bool isFirst) = 0;
    virtual bool IsIdle() const = 0;
    virtual void Attack() = 0;
    // Whether somebody near can be hit from where he stands.
    virtual bool HasTarget() = 0;

    Signal<> idleStarted;
    Signal<const WeaponRow&> attacked; // with each blow or burst

protected:
    float GetCooldownTime() const;
    // True once it has been so long since ResetTimer.
    bool HasPassed(float seconds) const { return _timer >= seconds; }
    void ResetTimer(float passed = 0) { _timer = passed; }
    void StepTimer();
    float GetTimer() const { return _timer; }

    Needed<TrailhandEntity> _trailhand;
    Needed<TrailhandWeaponController> _weapons;
    Needed<TrailhandStateController> _state;
    Needed<IStatsService> _stats;
    const WeaponRow* _weapon = nullptr;

private:
    Needed<const Clocks> _clocks;
    float _timer = 0; // game time
};
