// How rectangles share the room of the one above them. It is done in two passes, first all widths, then all heights, as
// the height of a text depends on its width. Parts say what they need, layouts place the children of their object.
#pragma once

#include "engine/base/Fields.hpp"

// Also the index of that coordinate in a Vector2.
enum Axis
{
    AxisX,
    AxisY
};

// What a rectangle asks of the layout along one axis.
struct Extent
{
    float least = 0;
    float preferred = 0;
    float share = 0; // of the room that is left over
};

// A component that knows how large its content wants to be.
class IMeasured
{
public:
    virtual ~IMeasured() = default;
    // For AxisY, the width is final.
    virtual Extent Measure(Axis axis) = 0;
};

// A component that places the children of its object.
class ILayout : public IMeasured
{
public:
    // Calls RectTransform::SetAlong for each child that takes part.
    virtual void Arrange(Axis axis) = 0;
};

// Distances inwards from the edges of a rectangle. Written as [left, bottom, right, top].
struct Margins
{
    float left = 0, bottom = 0, right = 0, top = 0;

    float GetLow(Axis axis) const { return axis == AxisX ? left : bottom; }
    float GetHigh(Axis axis) const { return axis == AxisX ? right : top; }
    float Sum(Axis axis) const { return GetLow(axis) + GetHigh(axis); }
    bool operator==(const Margins&) const = default;
};

template <>
struct CustomValue<Margins>
{
    static void Read(Margins& margins, const JsonValue& json, JsonReader& reader);
    static void Write(const Margins& margins, JsonWriter& writer);
};
