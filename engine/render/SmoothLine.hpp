// A smooth curve through all points (Catmull-Rom), closed or with free ends, in so many steps from one to the next.
#pragma once

#include "engine/base/Geometry.hpp"

#include <vector>

std::vector<Vector2> SmoothLine(const std::vector<Vector2>& points, bool isClosed, int steps);
// The same line with fewer points: those that lie nearer than that to what is left are gone.
std::vector<Vector2> Simplified(const std::vector<Vector2>& line, float tolerance);
// Positive for an outline that runs counter-clockwise.
float AreaOf(const std::vector<Vector2>& outline);
bool Contains(const std::vector<Vector2>& outline, Vector2 place);
