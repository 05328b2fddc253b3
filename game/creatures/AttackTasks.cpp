#include "game/creatures/AttackTasks.hpp"

#include "engine/base/Random.hpp"
#include "engine/behaviour/BehaviourTypes.hpp"
#include "engine/motion/AnimationSets.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/scene/Templates.hpp"
#include "game/actors/Attacks.hpp"
#include "game/actors/EntityDetector.hpp"
#include "game/actors/EntityVisuals.hpp"
#include "game/actors/PhysicsLayers.hpp"
#include "game/actors/Projectile.hpp"
#include "game/creatures/NonPlayerEntitySensor.hpp"

namespace
{
constexpr Colour Warning{0.45f, 0.3f, 0.1f, 1};
constexpr float LongWindUp = 0.4f; // from then on a flash warns of it
const TemplateName WarningMark{"attack-warning"};
constexpr float Lunge = 0.5f; // farther than from where it strikes
constexpr float BodyToBody = 1;
constexpr float ChestHeight = 0.6f; // where shots are aimed at
constexpr float MuzzleDistance = 0.4f;

} // namespace

void AddAttackTasks(ClassRegistry& classes)
{
    AddBehaviour<AttackEntity>(classes, "AttackEntity");
    AddBehaviour<RangedAreaAttack>(classes, "RangedAreaAttack");
    AddBehaviour<ChargeAttack>(classes, "ChargeAttack");
    AddBehaviour<ShootAtEntity>(classes, "ShootAtEntity");
    AddBehaviour<StompAttack>(classes, "StompAttack");
}

// --- what all have in common

void AttackTask::Start()
{
    const Entity* const victim = FindTarget();
    if (!victim)
        return Fail();
    _creature->GetLocomotion().StopMoving();
    Face(*victim);
    if (ShowsAnimationFirst())
        ShowAnimation();
    const bool isLong = windUp.Get() >= LongWindUp;
    if (isLong)
        _creature->Flash(Warning);
    _feedbacks->Play(*_creature, _creature->FindFeedback(warning),
                     {.at = _creature->GetPosition(), .strength = isLong ? 1 : 0.5f});
    if (const float radius = GetStruckRadius(); radius > 0)
    {
        GameObject& mark = _pools->Take(WarningMark, _creature->GetPosition());
        mark.SetLocalScale(Vector2(2 * radius));
        _pools->ReturnIn(mark, Clock::Game, windUp.Get());
    }
}

void AttackTask::Update()
{
    if (GetElapsed() < windUp.Get())
        return;
    if (Entity* const victim = FindTarget())
        Strike(*victim);
    else
        Fail();
}

Entity* AttackTask::FindTarget() const
{
    Entity* const entity = target.Get().Get();
    return entity && entity->IsInPlay() ? entity : nullptr;
}

void AttackTask::Face(const Entity& entity)
{
    _visuals->SetLookDirection(entity.GetPosition().x > _creature->GetPosition().x);
}

void AttackTask::ShowAnimation()
{
    _visuals->GetAnimator().SetTrigger(animation.name);
}

void AttackTask::PlayFeedback(Vector2 at)
{
    if (!feedback.empty())
        PlayFeedback(at, feedback);
}

void AttackTask::PlayFeedback(Vector2 at, const NameIn<Feedbacks>& other)
{
    _feedbacks->Play(*_creature, other, {.at = at});
}

void AttackTask::Hurt(Entity& victim, int damage, Vector2 direction, const Knockback& knockback)
{
    victim.AddKnockback(direction, knockback);
    victim.ProcessDamage(_creature->GetScaledSetting(damage), _creature);
}

// --- a blow

void AttackEntity::Describe(Fields<AttackEntity>& fields)
{
    AttackTask::Describe(fields);
    fields.Add<&AttackEntity::damage>("damage");
    fields.Add<&AttackEntity::reach>("reach");
    fields.Add<&AttackEntity::leapSpeed>("leapSpeed");
    fields.Add<&AttackEntity::knockback>("knockback");
}

void AttackEntity::Update()
{
    if (const Entity* const victim = FindTarget())
    {
        const Vector2 way = victim->GetPosition() - GetCreature().GetPosition();
        const float speed = glm::length(way) > BodyToBody ? leapSpeed.Get() : 0;
        GetCreature().GetMovement().SetVelocity(Normalised(way) * speed);
    }
    AttackTask::Update();
}

void AttackEntity::Stop(BehaviourEnd)
{
    GetCreature().GetMovement().SetVelocity({0, 0});
}

void AttackEntity::Strike(Entity& victim)
{
    const Vector2 here = GetCreature().GetPosition(), there = victim.GetPosition();
    if (glm::distance(here, there) <= reach.Get() + Lunge)
    {
        PlayFeedback((here + there) * 0.5f);
        Hurt(victim, damage.Get(), Normalised(there - here), knockback.Get());
    }
    else
        PlayFeedback(there, "missed");
    Succeed();
}

// --- all in front

void RangedAreaAttack::Describe(Fields<RangedAreaAttack>& fields)
{
    AttackTask::Describe(fields);
    fields.Add<&RangedAreaAttack::damage>("damage");
    fields.Add<&RangedAreaAttack::range>("range");
    fields.Add<&RangedAreaAttack::angle>("angle");
    fields.Add<&RangedAreaAttack::knockback>("knockback");
}

void RangedAreaAttack::Strike(Entity& victim)
{
    const Vector2 here = GetCreature().GetPosition(), axis = victim.GetPosition() - here;
    const EntityType types = GetCreature().GetSensor().GetTargetEntityTypes();
    for (Entity* const entity : FindEntitiesInFront(*_physics, here, axis, range.Get(), angle.Get(), types))
    {
        PlayFeedback(entity->GetPosition());
        Hurt(*entity, damage.Get(), Normalised(entity->GetPosition() - here), knockback.Get());
    }
    Succeed();
}

// --- a charge

void ChargeAttack::Describe(Fields<ChargeAttack>& fields)
{
    AttackTask::Describe(fields);
    fields.Add<&ChargeAttack::speed>("speed");
    fields.Add<&ChargeAttack::time>("time");
    fields.Add<&ChargeAttack::damage>("damage");
    fields.Add<&ChargeAttack::knockback>("knockback");
    fields.Add<&ChargeAttack::selfKnockback>("selfKnockback");
}

void ChargeAttack::Start()
{
    _charged = -1;
    AttackTask::Start();
}

void ChargeAttack::Begin(const Entity& victim)
{
    _charged = 0;
    _direction = Normalised(victim.GetPosition() - GetCreature().GetPosition());
    GetCreature().GetEntityCollider().SetLayer(GetCreature().GetChargeColliderLayer());
    GetCreature().GetMovement().SetVelocity(_direction * speed.Get());
    GetCreature().collisionEntered.Listen(*this, [this](const Contact& contact) { OnCollision(contact); });
    GetVisuals().GetAnimator().SetBool(EntityAnimation::IsAttacking, true);
}

void ChargeAttack::Strike(Entity& victim)
{
    if (_charged < 0)
        return Begin(victim);
    _charged += GetDelta();
    if (_charged >= time.Get())
        Succeed();
}

// A wall stops it as well as a victim does.
void ChargeAttack::OnCollision(const Contact& contact)
{
    if (Entity* const hit = contact.other.GetObject().FindInParents<Entity>(Search::All))
    {
        PlayFeedback(hit->GetPosition());
        Hurt(*hit, damage.Get(), _direction, knockback.Get());
    }
    GetCreature().AddKnockback(-_direction, selfKnockback.Get());
    Succeed();
}

// However it ends, its body is again what it was; unless it has been roped meanwhile.
void ChargeAttack::Stop(BehaviourEnd)
{
    if (_charged < 0)
        return;
    GetCreature().GetMovement().SetVelocity({0, 0});
    GetVisuals().GetAnimator().SetBool(EntityAnimation::IsAttacking, false);
    EntityCollider& body = GetCreature().GetEntityCollider();
    if (body.GetLayer() == GetCreature().GetChargeColliderLayer())
        body.ResetLayer();
}

// --- shots

void ShootAtEntity::Describe(Fields<ShootAtEntity>& fields)
{
    AttackTask::Describe(fields);
    fields.Add<&ShootAtEntity::damage>("damage");
    fields.Add<&ShootAtEntity::bursts>("bursts");
    fields.Add<&ShootAtEntity::projectilesPerBurst>("projectilesPerBurst");
    fields.Add<&ShootAtEntity::timeBetweenBursts>("timeBetweenBursts");
    fields.Add<&ShootAtEntity::burstAngle>("burstAngle");
    fields.Add<&ShootAtEntity::randomSpreadAngle>("randomSpreadAngle");
    fields.Add<&ShootAtEntity::projectile>("projectile");
    fields.Add<&ShootAtEntity::speed>("speed");
    fields.Add<&ShootAtEntity::maxDistance>("maxDistance");
    fields.Add<&ShootAtEntity::muzzleHeight>("muzzleHeight");
    fields.Add<&ShootAtEntity::knockback>("knockback");
    fields.Add<&ShootAtEntity::selfKnockback>("selfKnockback");
}

void ShootAtEntity::Start()
{
    _burstsLeft = bursts.Get();
    _timeToBurst = 0;
    if (projectile.Get() == ProjectileId::None || _burstsLeft <= 0 || projectilesPerBurst.Get() <= 0)
        return Fail();
    AttackTask::Start();
}

void ShootAtEntity::Strike(Entity& victim)
{
    _timeToBurst -= GetDelta();
    if (_timeToBurst > 0)
        return;
    _timeToBurst += timeBetweenBursts.Get();
    FireBurst(victim);
    if (--_burstsLeft == 0)
        Succeed();
}

void ShootAtEntity::FireBurst(const Entity& victim)
{
    const Vector2 here = GetCreature().GetPosition();
    const Vector2 facing = Normalised(victim.GetPosition() - here);
    const Vector2 muzzle = here + Vector2(0, muzzleHeight.Get()) + facing * MuzzleDistance;
    const Vector2 aim = Normalised(victim.GetPosition() + Vector2(0, ChestHeight) - muzzle);
    const int count = projectilesPerBurst.Get();
    ::FireBurst(GetPools(), *_random, {projectile.Get(), count, burstAngle.Get(), randomSpreadAngle.Get(), speed.Get()},
                muzzle, aim,
                {.maxDistance = maxDistance.Get(),
                 .knockback = knockback.Get(),
                 .damage = GetCreature().GetScaledSetting(damage.Get()) / (bursts.Get() * count),
                 .targets = GetCreature().GetSensor().GetTargetEntityTypes(),
                 .shooter = &GetCreature()});
    Face(victim);
    ShowAnimation();
    PlayFeedback(muzzle);
    GetCreature().AddKnockback(-aim, selfKnockback.Get());
}

// --- a stomp

void StompAttack::Describe(Fields<StompAttack>& fields)
{
    AttackTask::Describe(fields);
    fields.Add<&StompAttack::scale>("scale");
    fields.Add<&StompAttack::damage>("damage");
}

void StompAttack::Strike(Entity&)
{
    const Vector2 here = GetCreature().GetPosition();
    GetPools()
        .Take("stomp-area", here)
        .Get<StompArea>()
        .Setup(scale.Get(), GetCreature().GetScaledSetting(damage.Get()),
               GetCreature().GetSensor().GetTargetEntityTypes());
    PlayFeedback(here);
    Succeed();
}
