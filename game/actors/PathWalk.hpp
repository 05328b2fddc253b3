// Follows a path: says, frame by frame, where to go next.
#pragma once

#include "engine/paths/PathFinder.hpp"

class PathWalk
{
public:
    void Begin(Path path);
    void Stop();
    bool IsGoing() const { return _path.IsFound(); }

    // Of length 1. None near the end of the way.
    std::optional<Vector2> GetDirection(Vector2 here, const PathGrid& grid);
    // Each frame: whether he has come nowhere for a second, though he goes. Then he needs another way.
    bool IsHeldUp(Vector2 here, float secondsPassed);

private:
    bool IsPassed(std::size_t waypoint, Vector2 here, const PathGrid& grid) const;

    Path _path;
    std::size_t _next = 0;
    Vector2 _lastPlace{0};
    float _still = 0; // seconds near it
};
