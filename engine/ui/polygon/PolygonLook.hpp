// How a rounded polygon looks: its fill, outline and shadow. Plain values: copy them, change a field, hand them back.
// Lengths are in units of the canvas.
#pragma once

#include "engine/render/SpriteName.hpp"
#include "engine/ui/polygon/PolygonOutline.hpp"

// On which side of an edge a band lies.
DEFINE_ENUM(LinePosition, Outside, Inside, Centre);

struct LineWidth
{
    float width = 0;
    LinePosition position = LinePosition::Centre;

    // Where its middle is, outwards from the edge.
    float GetMiddle() const
    {
        return position == LinePosition::Outside ? width / 2 : position == LinePosition::Inside ? -width / 2 : 0;
    }
    bool operator==(const LineWidth&) const = default;
    static void Describe(Fields<LineWidth>& fields);
};

struct BodySettings
{
    bool isOn = true;
    Colour colour;
    LineWidth softness{1, LinePosition::Outside}; // where it fades out

    bool operator==(const BodySettings&) const = default;
    static void Describe(Fields<BodySettings>& fields);
};

// Raises the fill like a button: a darker lip below it, and a light line on it near its upper edge.
struct ReliefSettings
{
    float lip = 0; // its height; 0 for none
    Colour lipColour{0, 0, 0, 1};
    float shine = 0; // as thick as that; 0 for none
    Colour shineColour;

    bool operator==(const ReliefSettings&) const = default;
    static void Describe(Fields<ReliefSettings>& fields);
};

// A picture that is repeated along the outline, over its plain colour: stitches, a rope.
struct StrokePattern
{
    SpriteName sprite;
    float length = 0; // that one picture takes, about: whole ones fit all around. 0: as long as it was drawn.
    float offset = 0; // in pictures

    bool operator==(const StrokePattern&) const = default;
    static void Describe(Fields<StrokePattern>& fields);
};

struct StrokeSettings
{
    bool isOn = true;
    LineWidth line{3, LinePosition::Inside};
    Colour colour{0, 0, 0, 1};
    LineWidth softness{1, LinePosition::Centre}; // on both sides
    StrokePattern pattern;

    bool operator==(const StrokeSettings&) const = default;
    static void Describe(Fields<StrokeSettings>& fields);
};

struct ShadowSettings
{
    bool isOn = false;
    float growth = 5; // beyond the edge
    float offset = 5;
    float angle = 0; // where it falls, in degrees counter-clockwise from the right
    Colour colour{0, 0, 0, 1};
    LineWidth softness{1, LinePosition::Outside};

    bool operator==(const ShadowSettings&) const = default;
    static void Describe(Fields<ShadowSettings>& fields);
};
