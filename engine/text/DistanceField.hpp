// Turns an outline into a picture of distances: each pixel says how far its middle is from the edge. Drawn with a
// threshold it gives a sharp edge at any size, and with a lower one an outline around it.
#pragma once

#include "engine/base/Geometry.hpp"

#include <vector>

// Closed lines around a shape, which fill each other as their turning directions say (not zero is inside). In pixels,
// y up.
class Contours
{
public:
    void Begin(Vector2 at);
    void LineTo(Vector2 to);
    void CurveTo(Vector2 control, Vector2 to);
    void CurveTo(Vector2 control1, Vector2 control2, Vector2 to);

    struct Segment
    {
        Vector2 from, to;
    };
    const std::vector<Segment>& GetSegments() const { return _segments; }
    Rect GetBounds() const;

private:
    std::vector<Segment> _segments;
    Vector2 _pen{0};
};

struct DistanceField
{
    // The value on the shape's edge; more is inside. `reach` pixels away from it lie 0 and 255.
    static constexpr int Edge = 128;

    int width = 0, height = 0;
    // Rows from the top down.
    std::vector<std::uint8_t> pixels;

    // The pixels' left bottom corner lies on `corner`.
    static DistanceField From(const Contours& contours, Vector2 corner, int width, int height, float reach);
};
