#include "game/creatures/MovementTasks.hpp"

#include "engine/behaviour/BehaviourTypes.hpp"
#include "engine/motion/AnimationSets.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "game/actors/EntityVisuals.hpp"
#include "game/actors/Projectile.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/creatures/NonPlayerEntitySensor.hpp"

// --- fleeing

namespace
{
constexpr float FleeDistance = 3;
constexpr float TimeToPickAway = 0.5f, TimeToPickRandom = 1;
constexpr float PossibleDirections[] = {0, 45, -45, 90, -90};
constexpr float FollowDistance = 0.707f; // a target that moved farther is followed to its new place

class DetectEntity : public BehaviourCondition
{
public:
    bool Holds() override { return _sensor->HasTarget(); }

private:
    Needed<NonPlayerEntitySensor> _sensor;
};

// Whether a number of its row is above 0: what a creature cannot do is 0 there.
class IsSet : public BehaviourCondition
{
public:
    Parameter<float> value = 0;
    static void Describe(Fields<IsSet>& fields) { fields.Add<&IsSet::value>("value"); }
    bool Holds() override { return value.Get() > 0; }
};

class IsWounded : public BehaviourCondition
{
public:
    Parameter<float> share = 0.3f; // of its health, or less
    static void Describe(Fields<IsWounded>& fields) { fields.Add<&IsWounded::share>("share"); }
    bool Holds() override
    {
        return static_cast<float>(_health->GetCurrentHealth()) <=
               share.Get() * static_cast<float>(_health->GetMaxHealth());
    }

private:
    Needed<EntityHealth> _health;
};

class IsCattleAttached : public BehaviourCondition
{
public:
    bool Holds() override { return _cattle->IsAttached(); }

private:
    Needed<CattleEntity> _cattle;
};

class IsCattleDomesticated : public BehaviourCondition
{
public:
    bool Holds() override { return _cattle->IsDomesticated(); }

private:
    Needed<CattleEntity> _cattle;
};
} // namespace

void AddCreatureTasks(ClassRegistry& classes)
{
    classes.AddRecord<CreatureRow>("Row");
    AddBehaviour<MoveAwayFromTransform>(classes, "MoveAwayFromTransform");
    AddBehaviour<MoveTowardsTransform>(classes, "MoveTowardsTransform");
    AddBehaviour<MoveToRandomPointInsideArea>(classes, "MoveToRandomPointInsideArea");
    AddBehaviour<StopMoving>(classes, "StopMoving");
    AddBehaviour<EntityLookAtTransform>(classes, "EntityLookAtTransform");
    AddBehaviour<WaitRandomTime>(classes, "WaitRandomTime");
    AddBehaviour<EntityEat>(classes, "EntityEat");
    AddBehaviour<ResistRope>(classes, "ResistRope");
    AddBehaviour<PlayAnimation>(classes, "PlayAnimation");
    AddBehaviour<SetSensorSightRadius>(classes, "SetSensorSightRadius");
    AddBehaviour<SetTargetFromSensor>(classes, "SetTargetFromSensor");
    AddBehaviour<SetEntityCollidersState>(classes, "SetEntityCollidersState");
    AddBehaviour<DestroyEntity>(classes, "DestroyEntity");
    AddBehaviour<DetectEntity>(classes, "DetectEntity");
    AddBehaviour<IsSet>(classes, "IsSet");
    AddBehaviour<IsWounded>(classes, "IsWounded");
    AddBehaviour<IsCattleAttached>(classes, "IsCattleAttached");
    AddBehaviour<IsCattleDomesticated>(classes, "IsCattleDomesticated");
}

void MoveAwayFromTransform::Describe(Fields<MoveAwayFromTransform>& fields)
{
    fields.Add<&MoveAwayFromTransform::target>("target");
    fields.Add<&MoveAwayFromTransform::speed>("speed");
    fields.Add<&MoveAwayFromTransform::speedMax>("speedMax");
    fields.Add<&MoveAwayFromTransform::acceleration>("acceleration");
    fields.Add<&MoveAwayFromTransform::maxRadius>("maxRadius");
    fields.Add<&MoveAwayFromTransform::breath>("breath");
    fields.Add<&MoveAwayFromTransform::swerve>("swerve");
}

void MoveAwayFromTransform::Start()
{
    if (!target.Get())
        return Fail();
    _currentSpeed = speed.Get();
    _creature->GetLocomotion().SetSpeed(_currentSpeed);
    PickPoint();
}

void MoveAwayFromTransform::Update()
{
    if (!target.Get())
        return Fail();
    if (GetElapsed() - _pickedAt > _timeToPick)
        PickPoint();
    ChangeSpeed();
}

void MoveAwayFromTransform::ChangeSpeed()
{
    const bool isTired = breath.Get() > 0 && GetElapsed() > breath.Get();
    const float change = acceleration.Get() * GetDelta();
    const float next = isTired ? std::max(_currentSpeed - change, speed.Get())
                               : std::max(_currentSpeed, std::min(_currentSpeed + change, speedMax.Get()));
    if (next != _currentSpeed)
        _creature->GetLocomotion().SetSpeed(_currentSpeed = next);
}

void MoveAwayFromTransform::Stop(BehaviourEnd)
{
    _creature->GetLocomotion().StopMoving();
}

std::optional<Vector2> MoveAwayFromTransform::FindWayOut() const
{
    const Vector2 here = _creature->GetPosition();
    const float dart = _random->Number(-swerve.Get(), swerve.Get());
    const Vector2 away = Rotated(Normalised(here - target.Get()->GetPosition()), dart);
    std::optional<Vector2> roundabout;
    for (const float direction : PossibleDirections)
    {
        const Vector2 candidate = here + Rotated(away, direction) * FleeDistance;
        if (maxRadius.Get() > 0 && glm::distance(candidate, _creature->GetSpawnPosition()) > maxRadius.Get())
            break;
        if (_paths->GetGrid().IsClear(here, candidate))
            return candidate;
        if (!roundabout && _paths->GetGrid().AreConnected(here, candidate))
            roundabout = candidate;
    }
    return roundabout; // around a fence only where nothing else is open
}

void MoveAwayFromTransform::PickPoint()
{
    _pickedAt = GetElapsed();
    std::optional<Vector2> point = FindWayOut();
    if (point)
        _timeToPick = TimeToPickAway;
    else if ((point = _creature->GetLocomotion().TryFindValidPointInsideArea(_creature->GetSpawnPosition(),
                                                                             maxRadius.Get())))
        _timeToPick = TimeToPickRandom;
    if (point)
        _creature->GetLocomotion().MoveToPosition(*point, [this] { PickPoint(); });
}

// --- chasing

void MoveTowardsTransform::Describe(Fields<MoveTowardsTransform>& fields)
{
    fields.Add<&MoveTowardsTransform::target>("target");
    fields.Add<&MoveTowardsTransform::speed>("speed");
    fields.Add<&MoveTowardsTransform::targetDistance>("targetDistance");
    fields.Add<&MoveTowardsTransform::clearShot>("clearShot");
}

bool MoveTowardsTransform::IsNear()
{
    const Vector2 here = _creature->GetPosition(), way = target.Get()->GetPosition() - here;
    return glm::length(way) <= targetDistance.Get() &&
           !(clearShot.Get() && Projectile::FindCover(*_physics, Rect::Around(here, Vector2(0.5f)), 0, way, _found));
}

void MoveTowardsTransform::Follow()
{
    _followedTo = target.Get()->GetPosition();
    _creature->GetLocomotion().MoveToPosition(_followedTo, [this] { Fail(); });
}

void MoveTowardsTransform::Start()
{
    if (!target.Get())
        return Fail();
    _creature->GetLocomotion().SetSpeed(speed.Get());
    IsNear() ? Succeed() : Follow();
}

void MoveTowardsTransform::Update()
{
    if (!target.Get())
        return Fail();
    if (IsNear())
        return Succeed();
    if (glm::distance(target.Get()->GetPosition(), _followedTo) >= FollowDistance ||
        !_creature->GetLocomotion().IsOnItsWay())
        Follow();
}

void MoveTowardsTransform::Stop(BehaviourEnd)
{
    _creature->GetLocomotion().StopMoving();
}

// --- wandering

void MoveToRandomPointInsideArea::Describe(Fields<MoveToRandomPointInsideArea>& fields)
{
    fields.Add<&MoveToRandomPointInsideArea::speed>("speed");
    fields.Add<&MoveToRandomPointInsideArea::radius>("radius");
    fields.Add<&MoveToRandomPointInsideArea::centre>("centre");
}

void MoveToRandomPointInsideArea::Start()
{
    Locomotion& locomotion = _creature->GetLocomotion();
    const auto point = locomotion.TryFindValidPointInsideArea(_creature->GetSpawnPosition() + centre, radius.Get());
    if (!point)
        return Fail();
    locomotion.SetSpeed(speed.Get());
    locomotion.MoveToPosition(*point, [this] { Succeed(); });
}

// It was stopped, or has slept out of sight.
void MoveToRandomPointInsideArea::Update()
{
    if (!_creature->GetLocomotion().IsOnItsWay())
        Fail();
}

void MoveToRandomPointInsideArea::Stop(BehaviourEnd end)
{
    if (end == BehaviourEnd::Interrupted)
        _creature->GetLocomotion().StopMoving();
}

void StopMoving::Start()
{
    _locomotion->StopMoving();
    Succeed();
}

// --- looking, waiting, eating

void EntityLookAtTransform::Describe(Fields<EntityLookAtTransform>& fields)
{
    fields.Add<&EntityLookAtTransform::target>("target");
}

void EntityLookAtTransform::Start()
{
    const Ref<Entity> entity = target.Get();
    if (!entity)
        return Fail();
    entity->GetPosition().x > GetObject().GetPosition().x ? _visuals->LookRight() : _visuals->LookLeft();
    Succeed();
}

void WaitRandomTime::Describe(Fields<WaitRandomTime>& fields)
{
    fields.Add<&WaitRandomTime::minWaitTime>("minWaitTime");
    fields.Add<&WaitRandomTime::maxWaitTime>("maxWaitTime");
    fields.Add<&WaitRandomTime::finishStatus>("finishStatus");
}

void WaitRandomTime::Start()
{
    _wait = _random->Number(minWaitTime.Get(), maxWaitTime.Get());
}

void WaitRandomTime::Update()
{
    if (GetElapsed() >= _wait)
        finishStatus == BehaviourStatus::Failure ? Fail() : Succeed();
}

void EntityEat::Describe(Fields<EntityEat>& fields)
{
    fields.Add<&EntityEat::minEatTime>("minEatTime");
    fields.Add<&EntityEat::maxEatTime>("maxEatTime");
}

void EntityEat::Start()
{
    _eatingTime = _random->Number(minEatTime.Get(), maxEatTime.Get());
    _visuals->GetAnimator().SetBool(EntityAnimation::IsEating, true);
}

void EntityEat::Update()
{
    if (GetElapsed() >= _eatingTime)
        Succeed();
}

void EntityEat::Stop(BehaviourEnd)
{
    _visuals->GetAnimator().SetBool(EntityAnimation::IsEating, false);
}

void ResistRope::Describe(Fields<ResistRope>& fields)
{
    fields.Add<&ResistRope::time>("time");
}

void ResistRope::SetResisting(bool isResisting)
{
    _cattle->SetResisting(isResisting);
    _visuals->GetAnimator().SetBool("IsResisting", isResisting);
}

// On a slack rope there is nothing to resist.
void ResistRope::Start()
{
    if (_cattle->GetMovement().GetGait() == Vector2(0))
        return Succeed();
    SetResisting(true);
    _feedbacks->Play(*this, "resist", {.at = _cattle->GetPosition(), .object = &_visuals->GetBody()});
}

void ResistRope::Update()
{
    if (GetElapsed() >= time)
        Succeed();
}

void ResistRope::Stop(BehaviourEnd)
{
    SetResisting(false);
}

void PlayAnimation::Describe(Fields<PlayAnimation>& fields)
{
    fields.Add<&PlayAnimation::trigger>("trigger");
    fields.Add<&PlayAnimation::time>("time");
    fields.Add<&PlayAnimation::feedback>("feedback");
}

void PlayAnimation::Start()
{
    _visuals->GetAnimator().SetTrigger(trigger);
    if (!feedback.empty())
        _feedbacks->Play(*_visuals, feedback, {.at = GetObject().GetPosition()});
}

void PlayAnimation::Update()
{
    if (GetElapsed() >= time.Get())
        Succeed();
}

// --- senses and life

void SetSensorSightRadius::Describe(Fields<SetSensorSightRadius>& fields)
{
    fields.Add<&SetSensorSightRadius::sightRadius>("sightRadius");
}

void SetSensorSightRadius::Start()
{
    _sensor->SetSightRadius(sightRadius.Get());
    Succeed();
}

void SetTargetFromSensor::Describe(Fields<SetTargetFromSensor>& fields)
{
    fields.Add<&SetTargetFromSensor::target>("target");
}

void SetTargetFromSensor::Start()
{
    if (!_sensor->HasTarget())
        return Fail();
    target.Set(_sensor->GetTargetEntity());
    Succeed();
}

void SetEntityCollidersState::Describe(Fields<SetEntityCollidersState>& fields)
{
    fields.Add<&SetEntityCollidersState::state>("state");
}

void SetEntityCollidersState::Start()
{
    _creature->SetCollidersState(state.Get());
    Succeed();
}

void DestroyEntity::Start()
{
    _creature->StopBehaviours();
    _creature->DestroyEntity();
    Succeed();
}
