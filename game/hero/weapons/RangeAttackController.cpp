#include "game/hero/weapons/RangeAttackController.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Random.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/Attacks.hpp"
#include "game/actors/EntityDetector.hpp"
#include "game/config/rows/WeaponRows.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/body/TrailhandStateController.hpp"
#include "game/hero/body/TrailhandVisuals.hpp"
#include "game/hero/weapons/BaseAttackController.hpp"
#include "game/hero/weapons/TrailhandWeaponController.hpp"
#include "game/hero/weapons/WeaponMarks.hpp"

namespace
{
constexpr const char* Reticle = "weapon-reticle";
constexpr float MuzzleAhead = 0.5f;
constexpr float Breast = 0.45f; // above the ground, where one aims
} // namespace

void RangeAttackController::Describe(Fields<RangeAttackController>& fields)
{
    fields.Add<&RangeAttackController::_rangeArea>("rangeArea");
}

void RangeAttackController::Awake()
{
    _states.AddState(State::Idle, [this] { idleStarted.Notify(); });
    _states.AddState(State::Bursts, nullptr, [this] { StepBursts(); });
    _states.AddState(
        State::Aiming,
        [this] {
            ResetTimer();
            _rangeArea->SetVisible(true);
        },
        [this] { StepAiming(); }, [this] { _rangeArea->SetVisible(false); });
    _states.AddState(State::Shots, nullptr, [this] { StepShots(); }, [this] { ForgetAll(); });
    _states.AddState(
        State::Cooldown, [this] { ResetTimer(); },
        [this] {
            if (HasPassed(GetCooldownTime()))
                _states.SetState(State::Idle);
        });
    _states.AddState(
        State::Reload,
        [this] {
            ResetTimer();
            reloadStarted.Notify();
        },
        [this] { StepReload(); }, [this] { reloadFinished.Notify(); });
    _states.SetState(State::Idle);
}

void RangeAttackController::SetWeapon(const WeaponRow* weapon, bool isFirst)
{
    _states.SetState(State::Idle);
    ForgetAll();
    _weapon = weapon;
    if (!weapon)
        return;
    _shotFeedback = GetShotFeedback(*weapon, *_feedbacks);
    _rangeArea->SetRadius(weapon->attackRadius);
    _loadedAmmo = isFirst ? weapon->rangeMagazineSize : 0;
    if (weapon->rangeMagazineSize > _loadedAmmo)
        _states.SetState(State::Reload);
}

EntityDetector& RangeAttackController::GetDetector() const
{
    return _weapons->GetDetector();
}

void RangeAttackController::Attack()
{
    --_loadedAmmo;
    if (_weapon->isMultistrike)
        return _states.SetState(State::Aiming);
    FollowTargets();
    _left = _weapon->rangeBursts;
    ResetTimer(_weapon->rangeTimeBetweenBursts); // the first at once
    _states.SetState(State::Bursts);
    StepBursts();
}

void RangeAttackController::Update()
{
    if (!_weapon)
        return;
    StepTimer();
    // While he shoots, his targets stay who they are.
    const State state = _states.GetState();
    if (state != State::Bursts && state != State::Shots)
        FollowTargets();
    _states.Update();
}

// --- who is meant

// By what would stop the shot.
bool RangeAttackController::IsCovered(const Entity& entity)
{
    const Vector2 here = _trailhand->GetPosition();
    return Projectile::FindCover(*_physics, Rect::Around(here, Vector2(0.1f)), 0, entity.GetPosition() - here, _found)
        .has_value();
}

bool RangeAttackController::HasTarget()
{
    return FindClosest() != nullptr;
}

// While creatures take no notice of him, as when a boss is introduced, he aims at none of them either.
Entity* RangeAttackController::FindClosest()
{
    if (!_trailhand->IsDetectable())
        return nullptr;
    const Vector2 here = _trailhand->GetPosition();
    Entity* closest = nullptr;
    for (Entity* const entity : GetDetector().GetDetectedEntities())
        if ((!closest || glm::distance(entity->GetPosition(), here) < glm::distance(closest->GetPosition(), here)) &&
            !IsCovered(*entity))
            closest = entity;
    return closest;
}

int RangeAttackController::GetMostTargets() const
{
    if (!_weapon->isMultistrike)
        return 1;
    return _states.GetState() == State::Aiming ? _weapon->multistrikeTargets : 0;
}

// With one target, it is the nearest; with several, whoever came first and is still there.
void RangeAttackController::FollowTargets()
{
    const auto& near = GetDetector().GetDetectedEntities();
    const Entity* const closest = _weapon->isMultistrike ? nullptr : FindClosest();
    for (std::size_t i = _targets.size(); i-- > 0;)
    {
        const Entity* const entity = _targets[i].first.Get();
        const bool isMeant =
            entity &&
            (_weapon->isMultistrike ? std::find(near.begin(), near.end(), entity) != near.end() && !IsCovered(*entity)
                                    : entity == closest);
        if (!isMeant)
            Forget(i);
    }
    for (Entity* const entity : near)
        if (static_cast<int>(_targets.size()) < GetMostTargets() &&
            (_weapon->isMultistrike ? !IsCovered(*entity) : entity == closest))
            Mark(*entity);
}

void RangeAttackController::Mark(Entity& entity)
{
    if (std::any_of(_targets.begin(), _targets.end(), [&](const Marked& known) { return known.first == &entity; }))
        return;
    auto& reticle = _pools->Take(Reticle, entity.GetPosition()).Get<WeaponTargetReticle>();
    reticle.SetTargetAndShow(entity.GetObject());
    _targets.emplace_back(&entity, &reticle);
    _lastSeen.push_back(entity.GetPosition());
}

void RangeAttackController::Forget(std::size_t place)
{
    if (WeaponTargetReticle* const reticle = _targets[place].second.Get())
        reticle->HideAndReturn();
    _targets.erase(_targets.begin() + static_cast<std::ptrdiff_t>(place));
    _lastSeen.erase(_lastSeen.begin() + static_cast<std::ptrdiff_t>(place));
}

void RangeAttackController::ForgetAll()
{
    while (!_targets.empty())
        Forget(_targets.size() - 1);
}

// --- an attack

void RangeAttackController::StepBursts()
{
    if (!HasPassed(_weapon->rangeTimeBetweenBursts) || _targets.empty())
        return _targets.empty() ? EndAttack() : void();
    ResetTimer(GetTimer() - _weapon->rangeTimeBetweenBursts);
    Shoot(0, _weapon->rangeProjectilesPerBurst);
    if (--_left <= 0)
        EndAttack();
}

void RangeAttackController::StepAiming()
{
    if (!HasTarget())
        return _states.SetState(State::Idle);
    if (!HasPassed(_weapon->multistrikeAimTime))
        return;
    if (_targets.empty())
        return _states.SetState(State::Idle);
    _left = _weapon->multistrikeTargets;
    _next = 0;
    _shotsForTarget = 0;
    ResetTimer(_weapon->multistrikeTimeBetweenShots);
    _states.SetState(State::Shots);
}

void RangeAttackController::StepShots()
{
    if (!HasPassed(_weapon->multistrikeTimeBetweenShots))
        return;
    ResetTimer(GetTimer() - _weapon->multistrikeTimeBetweenShots);
    ShootNextTarget();
    if (_left <= 0)
        EndAttack();
}

// The shots are shared out as evenly as can be; who comes first gets one more.
void RangeAttackController::ShootNextTarget()
{
    if (_shotsForTarget <= 0)
    {
        const int targets = static_cast<int>(_targets.size() - _next);
        _shotsForTarget = (_left + targets - 1) / targets;
    }
    Shoot(_next, 1);
    --_left;
    if (--_shotsForTarget <= 0)
        ++_next;
}

void RangeAttackController::Shoot(std::size_t place, int projectiles)
{
    if (const Entity* const target = _targets[place].first.Get())
        _lastSeen[place] = target->GetPosition();
    attacked.Notify(*_weapon);
    // Whoever rides shoots over his shoulder.
    if (_trailhand->GetVelocity() == Vector2(0))
        _state->SetLookDirection(_lastSeen[place].x > _trailhand->GetPosition().x);
    const Vector2 hand = _state->GetCurrentVisuals().GetHandPosition();
    const Vector2 line = _lastSeen[place] + Vector2(0, Breast) - hand, aim = Normalised(line);
    const Vector2 muzzle = hand + aim * MuzzleAhead;
    const int shots = std::max(_weapon->rangeBursts * _weapon->rangeProjectilesPerBurst, 1);
    FireBurst(*_pools, *_random,
              {_weapon->rangeProjectileId, projectiles, _weapon->rangeBurstAngle, _weapon->rangeRandomSpreadAngle,
               _weapon->rangeProjectileSpeed},
              muzzle, aim,
              {.maxDistance = _weapon->rangeProjectileMaxDistance,
               .knockback = _weapon->knockbackSettings,
               .damage = _stats->GetAttackDamage() / shots,
               .targets = GetDetector().GetTargetEntityTypes(),
               .penetrates = _weapon->rangeProjectilePenetration,
               .shooter = _trailhand,
               .isSilent = true,
               .hand = hand - _trailhand->GetPosition(),
               .descent = glm::length(line)});
    _feedbacks->Play(*this, _shotFeedback, {.at = muzzle});
    _trailhand->AddKnockback(-aim, _weapon->selfKnockbackSettings);
}

void RangeAttackController::EndAttack()
{
    const bool isEmpty = _weapon->rangeMagazineSize > 0 && _loadedAmmo <= 0;
    _states.SetState(isEmpty ? State::Reload : State::Cooldown);
}

void RangeAttackController::StepReload()
{
    if (!HasPassed(_weapon->rangeReloadTime))
        return reloadUpdated.Notify(GetTimer() / _weapon->rangeReloadTime);
    _loadedAmmo = _weapon->rangeMagazineSize;
    _feedbacks->Play(*this, "reload", {.at = _trailhand->GetPosition()});
    _states.SetState(State::Idle);
}
