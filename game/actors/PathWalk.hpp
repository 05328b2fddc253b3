// Follows a path: says, frame by frame, where to go next.
#pragma once

#include "engine/paths/PathFinder.hpp"

class PathWalk
{
public:
    void Begin(Path path);
    void Stop() { _path.points.clear(); }
    bool IsGoing() const { return _path.IsFound(); }

    // Of length 1. None near the end of the way.
    std::optional<Vector2> GetDirection(Vector2 here, const PathGrid& grid);

private:
    bool IsPassed(std::size_t waypoint, Vector2 here, const PathGrid& grid) const;

    Path _path;
    std::size_t _next = 0;
};
