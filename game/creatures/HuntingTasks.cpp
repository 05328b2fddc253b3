#include "game/creatures/HuntingTasks.hpp"

#include "engine/behaviour/BehaviourTypes.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "game/actors/EntityDetector.hpp"
#include "game/actors/EntityVisuals.hpp"

namespace
{
constexpr float LookAhead = 0.8f; // world units
constexpr float ElbowRoom = 3;
constexpr const char* Mound = "Mound";
} // namespace

void AddHuntingTasks(ClassRegistry& classes)
{
    AddBehaviour<CircleTransform>(classes, "CircleTransform");
    AddBehaviour<SetBuried>(classes, "SetBuried");
    AddBehaviour<Burrow>(classes, "Burrow");
}

// --- circling

void CircleTransform::Describe(Fields<CircleTransform>& fields)
{
    fields.Add<&CircleTransform::target>("target");
    fields.Add<&CircleTransform::speed>("speed");
    fields.Add<&CircleTransform::distance>("distance");
    fields.Add<&CircleTransform::minTime>("minTime");
    fields.Add<&CircleTransform::maxTime>("maxTime");
}

void CircleTransform::Start()
{
    _time = _random->Number(minTime.Get(), maxTime.Get());
    _side = FindFreeSide();
    _creature->GetLocomotion().StopMoving();
}

// Away from the nearest of its kind.
float CircleTransform::FindFreeSide() const
{
    const Vector2 here = _creature->GetPosition();
    const Entity* nearest = nullptr;
    for (const Entity* const other : FindEntitiesInCircle(*_physics, here, ElbowRoom, _creature->GetEntityType()))
        if (other != &*_creature &&
            (!nearest || glm::distance(here, other->GetPosition()) < glm::distance(here, nearest->GetPosition())))
            nearest = other;
    const Entity* const centre = target.Get().Get();
    if (!nearest || !centre)
        return _random->Chance(0.5f) ? 1.0f : -1.0f;
    const Vector2 mine = here - centre->GetPosition(), its = nearest->GetPosition() - centre->GetPosition();
    return mine.x * its.y - mine.y * its.x > 0 ? -1.0f : 1.0f;
}

Vector2 CircleTransform::FindDirection(Vector2 from) const
{
    const Vector2 way = _creature->GetPosition() - from;
    const Vector2 out = Normalised(way);
    const float tooNear = std::clamp(distance.Get() - glm::length(way), -1.0f, 1.0f);
    return Normalised(Rotated(out, 90 * _side) + out * tooNear * 1.5f);
}

bool CircleTransform::IsWayClear(Vector2 direction) const
{
    const Vector2 here = _creature->GetPosition();
    return _paths->GetGrid().IsClear(here, here + direction * LookAhead);
}

void CircleTransform::Update()
{
    const Entity* const centre = target.Get().Get();
    if (!centre)
        return Fail();
    if (GetElapsed() >= _time)
        return Succeed();
    Vector2 direction = FindDirection(centre->GetPosition());
    if (!IsWayClear(direction))
    {
        _side = -_side;
        direction = FindDirection(centre->GetPosition());
        if (!IsWayClear(direction))
            return Succeed(); // cornered: whatever comes next
    }
    _creature->GetMovement().SetVelocity(direction * speed.Get());
}

void CircleTransform::Stop(BehaviourEnd)
{
    _creature->GetMovement().SetVelocity({0, 0});
}

// --- in the ground

void SetBuried::Describe(Fields<SetBuried>& fields)
{
    fields.Add<&SetBuried::state>("state");
}

void SetBuried::Start()
{
    _creature->SetCollidersState(!state);
    if (Figure* const figure = _visuals->GetFigure())
        figure->SetEnabled(!state);
    if (GameObject* const mound = GetObject().FindChild(Mound))
        mound->SetActive(state);
    if (!state)
        _feedbacks->Play(*_creature, "dug", {.at = _creature->GetPosition()});
    Succeed();
}

void Burrow::Start()
{
    _creature->DisableColliders();
    _creature->SetEntityState(false);
    _visuals->GetAnimator().Play(EntityAnimation::Burrow);
    _feedbacks->Play(*_creature, "dug", {.at = _creature->GetPosition()});
}

void Burrow::Update()
{
    const Animator& animator = _visuals->GetAnimator();
    if (GetElapsed() * animator.speed < animator.GetStateLength())
        return;
    _creature->StopBehaviours();
    _creature->DestroyEntity();
    Succeed();
}
