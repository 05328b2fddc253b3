#include "game/actors/Locomotion.hpp"

#include "game/actors/PhysicsLayers.hpp"

namespace
{
constexpr float TargetSqrDistance = 0.25f;
// Squared. From the first it turns towards the next waypoint if nothing is in between, from the second in any case.
constexpr float NextWaypointDistance = 1, AtWaypointDistance = 0.04f;
constexpr int MaxTries = 20;

float SquaredDistance(Vector2 a, Vector2 b)
{
    return glm::dot(a - b, a - b);
}
} // namespace

void Locomotion::Construct(EntityCollider& collider, EntityMovement& movement, PathFinder& paths, Physics& physics,
                           IRandom& random)
{
    _collider = &collider;
    _movement = &movement;
    _paths = &paths;
    _physics = &physics;
    _random = &random;
}

void Locomotion::MoveToPosition(Vector2 target, std::function<void()> targetReached)
{
    _targetReached = std::move(targetReached);
    _paths->Cancel(_question);
    _question = _paths->Find(*this, GetObject().GetPosition(), target, [this](Path path) {
        if (!path.IsFound() || !IsRunning())
            return;
        _path = std::move(path);
        _currentWaypoint = 0;
    });
}

void Locomotion::Update()
{
    if (!_path.IsFound())
        return;
    const Vector2 here = GetObject().GetPosition();
    const std::vector<Vector2>& points = _path.points;
    if (SquaredDistance(here, points.back()) <= TargetSqrDistance)
    {
        _movement->SetVelocity({0, 0});
        _path.points.clear();
        if (const auto reached = _targetReached)
            reached();
        return;
    }
    const auto isPassed = [&](std::size_t i) {
        const float distance = SquaredDistance(here, points[i]);
        return distance <= AtWaypointDistance ||
               (distance <= NextWaypointDistance && _paths->GetGrid().IsClear(here, points[i + 1]));
    };
    while (_currentWaypoint + 1 < points.size() && isPassed(_currentWaypoint))
        ++_currentWaypoint;
    _movement->SetVelocity(Normalised(points[_currentWaypoint] - here) * _speed);
}

void Locomotion::Forget()
{
    _paths->Cancel(_question);
    _path.points.clear();
}

void Locomotion::StopMoving()
{
    Forget();
    _movement->SetVelocity({0, 0});
}

void Locomotion::Disable()
{
    _movement->ResetVelocities();
    SetEnabled(false);
}

void Locomotion::OnDisable()
{
    Forget();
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
