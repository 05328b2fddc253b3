#include "game/actors/PathWalk.hpp"

namespace
{
constexpr float TargetSqrDistance = 0.25f;
// Squared. From the first it turns towards the next waypoint if nothing is in between, from the second in any case.
constexpr float NextWaypointDistance = 1, AtWaypointDistance = 0.04f;
constexpr float Patience = 1, LeastStep = 0.2f; // who does not get so far in that time is held up

float SquaredDistance(Vector2 a, Vector2 b)
{
    return glm::dot(a - b, a - b);
}
} // namespace

void PathWalk::Begin(Path path)
{
    _path = std::move(path);
    _next = 0;
}

void PathWalk::Stop()
{
    _path.points.clear();
    _still = 0;
}

bool PathWalk::IsPassed(std::size_t waypoint, Vector2 here, const PathGrid& grid) const
{
    const float distance = SquaredDistance(here, _path.points[waypoint]);
    return distance <= AtWaypointDistance ||
           (distance <= NextWaypointDistance && grid.IsClear(here, _path.points[waypoint + 1]));
}

std::optional<Vector2> PathWalk::GetDirection(Vector2 here, const PathGrid& grid)
{
    const std::vector<Vector2>& points = _path.points;
    if (points.empty() || SquaredDistance(here, points.back()) <= TargetSqrDistance)
        return std::nullopt;
    while (_next + 1 < points.size() && IsPassed(_next, here, grid))
        ++_next;
    return Normalised(points[_next] - here);
}

bool PathWalk::IsHeldUp(Vector2 here, float secondsPassed)
{
    _still += secondsPassed;
    if (SquaredDistance(here, _lastPlace) > LeastStep * LeastStep)
    {
        _lastPlace = here;
        _still = 0;
    }
    if (_still < Patience)
        return false;
    _still = 0;
    return true;
}
