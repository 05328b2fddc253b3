#include "game/actors/Locomotion.hpp"

#include "engine/base/Random.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/physics/Physics.hpp"
#include "game/actors/EntityMovement.hpp"
#include "game/actors/EntityParts.hpp"
#include "game/actors/PhysicsLayers.hpp"

namespace
{
constexpr int MaxTries = 20;
} // namespace

void Locomotion::MoveToPosition(Vector2 target, std::function<void()> targetReached)
{
    _targetReached = std::move(targetReached);
    _target = target;
    FindWay();
}

void Locomotion::FindWay()
{
    _paths->Cancel(_question);
    _question = _paths->Find(*this, GetObject().GetPosition(), _target, [this](Path path) {
        if (!path.IsFound() || !IsRunning())
            return;
        _walk.Begin(std::move(path));
    });
}

void Locomotion::Update()
{
    if (!_walk.IsGoing())
        return;
    const Vector2 here = GetObject().GetPosition();
    if (_walk.IsHeldUp(here, _clocks->GetDelta()) && !_paths->IsWaiting(_question))
        FindWay();
    if (const auto direction = _walk.GetDirection(here, _paths->GetGrid()))
        return _movement->SetVelocity(*direction * _speed);
    _movement->SetVelocity({0, 0});
    _walk.Stop();
    if (const auto reached = _targetReached)
        reached();
}

void Locomotion::StopMoving()
{
    _paths->Cancel(_question);
    _walk.Stop();
    _movement->SetVelocity({0, 0});
}

void Locomotion::Disable()
{
    _movement->ResetVelocities();
    SetEnabled(false);
}

void Locomotion::OnDisable()
{
    StopMoving();
}

std::optional<Vector2> Locomotion::TryFindValidPointInsideArea(Vector2 center, float radius) const
{
    for (int i = 0; i < MaxTries; ++i)
    {
        const Vector2 point = center + _random->InUnitCircle() * radius;
        if (_physics->IsCircleFree(point, _collider->GetRadius(), MaskOf(PhysicsLayers::Obstacles)))
            return point;
    }
    return std::nullopt;
}
