#include "game/hero/weapons/MeleeAttackController.hpp"

#include "engine/motion/Feedbacks.hpp"
#include "game/actors/Attacks.hpp"
#include "game/config/rows/WeaponRows.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/body/TrailhandStateController.hpp"
#include "game/hero/weapons/BaseAttackController.hpp"
#include "game/hero/weapons/TrailhandWeaponController.hpp"

void MeleeAttackController::Awake()
{
    const auto step = [this](float seconds, auto next) {
        StepTimer();
        if (HasPassed(seconds))
            next();
    };
    _states.AddState(State::Idle, [this] { idleStarted.Notify(); });
    _states.AddState(
        State::Attack, [this] { Begin(); }, [this, step] { step(_weapon->meleeDamageDelay, [this] { Strike(); }); });
    _states.AddState(
        State::Cooldown, [this] { ResetTimer(); },
        [this, step] { step(GetCooldownTime(), [this] { _states.SetState(State::Idle); }); });
    _states.SetState(State::Idle);
    _state->meleeAttackAnimationFinished.Listen(*this, [this] { _look.Release(); });
}

void MeleeAttackController::SetWeapon(const WeaponRow* weapon, bool)
{
    _look.Release();
    _states.SetState(State::Idle);
    _weapon = weapon;
}

bool MeleeAttackController::HasTarget()
{
    return !_weapons->GetDetector().GetDetectedEntities().empty();
}

void MeleeAttackController::Begin()
{
    ResetTimer();
    attacked.Notify(*_weapon);
    _target = _weapons->GetDetector().GetClosestEntity();
    Aim();
    _look.Release(); // of the blow before
    _state->SetLookDirection(_direction.x > 0);
    _look = _state->ForceLookDirection("he strikes");
}

// Whoever is gone by now was where he was.
void MeleeAttackController::Aim()
{
    if (_target)
        _direction = Normalised(_target->GetPosition() - _trailhand->GetPosition());
}

void MeleeAttackController::Strike()
{
    Aim();
    const Vector2 here = _trailhand->GetPosition();
    for (Entity* const entity :
         FindEntitiesInFront(*_physics, here, _direction, _weapon->meleeAttackRange, _weapon->meleeAttackAngle,
                             _weapons->GetDetector().GetTargetEntityTypes()))
    {
        const Vector2 place = entity->GetPosition();
        entity->AddKnockback(Normalised(place - here), _weapon->knockbackSettings);
        _trailhand->AddKnockback(-_direction, _weapon->selfKnockbackSettings);
        _feedbacks->Play(*this, "hit", {.at = place});
        entity->ProcessDamage(_stats->GetAttackDamage(), _trailhand);
    }
    _feedbacks->Play(*this, "swing", {.at = here});
    _states.SetState(State::Cooldown);
}
