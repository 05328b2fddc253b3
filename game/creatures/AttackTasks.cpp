#include "game/creatures/AttackTasks.hpp"

#include "engine/behaviour/BehaviourTypes.hpp"
#include "engine/motion/AnimationSets.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/render/Line.hpp"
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
const TemplateName WarningMark{"attack-warning"}, WayMark{"charge-way"}, SpokeMark{"shot-way"};
constexpr float Lunge = 0.5f; // farther than from where it strikes
constexpr float BodyToBody = 1;
constexpr float ChestHeight = 0.6f; // where shots are aimed at
constexpr float MuzzleDistance = 0.4f;
constexpr AnimationName Dizzy = "StaminaDepleted";
} // namespace

void AddAttackTasks(ClassRegistry& classes)
{
    AddBehaviour<AttackEntity>(classes, "AttackEntity");
    AddBehaviour<RangedAreaAttack>(classes, "RangedAreaAttack");
    AddBehaviour<ChargeAttack>(classes, "ChargeAttack");
    AddBehaviour<ShootAtEntity>(classes, "ShootAtEntity");
    AddBehaviour<ShootAround>(classes, "ShootAround");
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
        GameObject& mark = _pools->Take(WarningMark, GetStruckPlace());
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

Vector2 AttackTask::FindAim(const Entity& victim) const
{
    const Vector2 there = victim.GetPosition(), ahead = there + victim.GetVelocity() * lead.Get();
    return _paths->GetGrid().IsClear(there, ahead) ? ahead : there;
}

void AttackTask::Face(const Entity& entity)
{
    _visuals->SetLookDirection(entity.GetPosition().x > _creature->GetPosition().x);
}

void AttackTask::ShowAnimation()
{
    _visuals->GetAnimator().SetTrigger(animation);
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

void AttackEntity::Start()
{
    GetCreature().SetBiting(true);
    AttackTask::Start();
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
    GetCreature().SetBiting(false);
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
    fields.Add<&ChargeAttack::showsWay>("showsWay");
    fields.Add<&ChargeAttack::dizzy>("dizzy");
}

void ChargeAttack::Start()
{
    _charged = -1;
    _dizzyUntil = 0;
    if (const Entity* const victim = FindTarget(); victim && showsWay)
    {
        _direction = Normalised(FindAim(*victim) - GetCreature().GetPosition());
        ShowWay();
    }
    AttackTask::Start();
}

// As far as it will run. A wall that it stands beside does not count.
void ChargeAttack::ShowWay()
{
    const Vector2 here = GetCreature().GetPosition(), end = here + _direction * speed.Get() * time.Get();
    const auto wall = _physics->FindOnLine(here + _direction * BodyToBody, end, MaskOf(PhysicsLayers::Obstacles));
    GameObject& way = GetPools().Take(WayMark, here);
    way.Get<Line>().SetPoints({wall ? wall->point : end, here}); // the pattern points to its beginning
    GetPools().ReturnIn(way, Clock::Game, windUp.Get());
}

void ChargeAttack::Begin(const Entity& victim)
{
    _charged = 0;
    if (!showsWay)
        _direction = Normalised(FindAim(victim) - GetCreature().GetPosition());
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
    if (_dizzyUntil > 0 ? GetElapsed() >= _dizzyUntil : _charged >= time.Get())
        Succeed();
}

// A wall stops it as well as a victim does.
void ChargeAttack::OnCollision(const Contact& contact)
{
    if (_dizzyUntil > 0)
        return;
    Entity* const hit = contact.other.GetObject().FindInParents<Entity>(Search::All);
    if (hit)
    {
        PlayFeedback(hit->GetPosition());
        Hurt(*hit, damage.Get(), _direction, knockback.Get());
    }
    GetCreature().AddKnockback(-_direction, selfKnockback.Get());
    if (!hit && dizzy.Get() > 0)
        GetDizzy();
    else
        Succeed();
}

void ChargeAttack::GetDizzy()
{
    _dizzyUntil = GetElapsed() + dizzy.Get();
    GetCreature().GetMovement().SetVelocity({0, 0});
    GetVisuals().GetAnimator().SetBool(EntityAnimation::IsAttacking, false);
    GetVisuals().GetAnimator().SetTrigger(Dizzy);
    PlayFeedback(GetCreature().GetPosition(), "dizzy");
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
    const Vector2 aim = Normalised(FindAim(victim) + Vector2(0, ChestHeight) - muzzle);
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

// --- shots all around

void ShootAround::Describe(Fields<ShootAround>& fields)
{
    AttackTask::Describe(fields);
    fields.Add<&ShootAround::damage>("damage");
    fields.Add<&ShootAround::bursts>("bursts");
    fields.Add<&ShootAround::projectiles>("projectiles");
    fields.Add<&ShootAround::timeBetweenBursts>("timeBetweenBursts");
    fields.Add<&ShootAround::turn>("turn");
    fields.Add<&ShootAround::timeToPass>("timeToPass");
    fields.Add<&ShootAround::projectile>("projectile");
    fields.Add<&ShootAround::speed>("speed");
    fields.Add<&ShootAround::maxDistance>("maxDistance");
    fields.Add<&ShootAround::flatness>("flatness");
    fields.Add<&ShootAround::knockback>("knockback");
}

void ShootAround::Start()
{
    _fired = 0;
    _timeToBurst = 0;
    AttackTask::Start();
    if (FindTarget())
        ShowSpokes(windUp.Get());
}

std::vector<Vector2> ShootAround::FindSpokes() const
{
    std::vector<Vector2> spokes;
    const int count = projectiles.Get();
    for (int i = 0; i < count; ++i)
    {
        const float degrees =
            turn.Get() * static_cast<float>(_fired) + 360 * static_cast<float>(i) / static_cast<float>(count);
        spokes.push_back(Rotated(Vector2(0, 1), degrees) * Vector2(1, flatness.Get()));
    }
    return spokes;
}

// Where the next ones will fly. The marks lie until those have passed, and only then come others: whoever leaves a mark
// at once never runs into the shots before.
void ShootAround::ShowSpokes(float timeToBurst)
{
    _isShown = true;
    const Vector2 here = GetCreature().GetPosition();
    for (const Vector2 spoke : FindSpokes())
    {
        const Vector2 muzzle = here + spoke * MuzzleDistance;
        GameObject& mark = GetPools().Take(SpokeMark, muzzle);
        mark.Get<Line>().SetPoints({muzzle, here + spoke * maxDistance.Get()});
        GetPools().ReturnIn(mark, Clock::Game, timeToBurst + timeToPass.Get());
    }
}

void ShootAround::Strike(Entity&)
{
    _timeToBurst -= GetDelta();
    if (!_isShown && _timeToBurst <= timeBetweenBursts.Get() - timeToPass.Get())
        ShowSpokes(_timeToBurst);
    if (_timeToBurst > 0)
        return;
    _timeToBurst += timeBetweenBursts.Get();
    FireAround();
    _isShown = false;
    if (++_fired >= bursts.Get())
        Succeed();
}

void ShootAround::FireAround()
{
    // As high above the marks as the chest is above the feet: who stands beside a mark is beside the shots.
    const Vector2 here = GetCreature().GetPosition(), muzzle = here + Vector2(0, ChestHeight);
    bool isSilent = false;
    for (const Vector2 way : FindSpokes())
        Projectile::Shoot(GetPools(), projectile.Get(), muzzle + way * MuzzleDistance,
                          {.velocity = way * speed.Get(),
                           .maxDistance = glm::length(way) * maxDistance.Get(),
                           .knockback = knockback.Get(),
                           .damage = GetCreature().GetScaledSetting(damage.Get()),
                           .targets = GetCreature().GetSensor().GetTargetEntityTypes(),
                           .shooter = &GetCreature(),
                           .isSilent = std::exchange(isSilent, true)});
    ShowAnimation();
    PlayFeedback(here);
}

// --- a stomp

void StompAttack::Describe(Fields<StompAttack>& fields)
{
    AttackTask::Describe(fields);
    fields.Add<&StompAttack::scale>("scale");
    fields.Add<&StompAttack::damage>("damage");
    fields.Add<&StompAttack::area>("area");
    fields.Add<&StompAttack::isAimed>("isAimed");
    fields.Add<&StompAttack::leaps>("leaps");
    fields.Add<&StompAttack::marksGround>("marksGround");
}

void StompAttack::Start()
{
    const Entity* const victim = FindTarget();
    _place = victim && isAimed ? FindAim(*victim) : GetCreature().GetPosition();
    AttackTask::Start();
    if (victim && leaps)
        GetCreature().GetEntityCollider().SetState(false);
}

void StompAttack::Update()
{
    if (leaps)
        GetCreature().GetMovement().SetVelocity((_place - GetCreature().GetPosition()) /
                                                std::max(windUp.Get() - GetElapsed(), GetDelta()));
    AttackTask::Update();
}

void StompAttack::Strike(Entity&)
{
    GetPools()
        .Take(area, _place)
        .Get<StompArea>()
        .Setup(scale.Get(), GetCreature().GetScaledSetting(damage.Get()),
               GetCreature().GetSensor().GetTargetEntityTypes());
    PlayFeedback(_place);
    Succeed();
}

void StompAttack::Stop(BehaviourEnd)
{
    if (!leaps)
        return;
    GetCreature().GetMovement().SetVelocity({0, 0});
    if (GetCreature().IsAlive())
        GetCreature().GetEntityCollider().SetState(true);
}
