// The outline of a convex polygon with rounded corners, as points with their outward directions. Everything is counted
// from the middle of a rectangle, y up.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/base/Geometry.hpp"

#include <span>
#include <vector>

template <class Record>
class Fields;

struct PolygonCorner
{
    Vector2 anchor{0}; // where in the rectangle, from (0, 0) at the bottom left to (1, 1)
    Vector2 offset{0}; // from there, in units
    // The length that the arc takes from both edges: the radius, where they meet at a right angle. At most half of the
    // shorter edge. With `isPart` it is a part of that most: 1 for as round as can be.
    float rounding = 0;
    bool isPart = false;
    Colour colour; // multiplied with the fill

    Vector2 GetPosition(Vector2 size) const { return offset + size * (anchor - 0.5f); }
    bool operator==(const PolygonCorner&) const = default;
    static void Describe(Fields<PolygonCorner>& fields);
};

// How finely arcs are cut. Each has at least four pieces.
struct ArcSettings
{
    float unitsPerPiece = 5;
    int mostPieces = 32;

    bool operator==(const ArcSettings&) const = default;
    static void Describe(Fields<ArcSettings>& fields);
};

struct OutlinePoint
{
    Vector2 position{0};
    Colour colour;
    Vector2 normal{0}; // outwards, in the middle between its two edges
    // A point that moves out by `distance` moves by this much along its normal, so that a band keeps its width around
    // the corner.
    float reach = 1;
};

// Clockwise is the right order; `Bent` turns both ways, or has fewer than three corners.
enum class Turning
{
    Clockwise,
    CounterClockwise,
    Bent
};
Turning FindTurning(std::span<const PolygonCorner> corners, Vector2 size);

// Leaves the outline empty unless the corners run clockwise.
void BuildOutline(std::vector<OutlinePoint>& outline, std::span<const PolygonCorner> corners, Vector2 size,
                  const ArcSettings& arcs);
