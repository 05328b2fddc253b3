// Lays the children of its object side by side, or one below the other.
#pragma once

#include "engine/ui/UiPart.hpp"

class Stack : public UiPart, public ILayout
{
public:
    static void Describe(Fields<Stack>& fields);

    Extent Measure(Axis axis) override;
    void Arrange(Axis axis) override;

private:
    bool IsAlong(Axis axis) const { return (axis == AxisY) == _isVertical; }
    void ArrangeAlong(Axis axis);
    void ArrangeAcross(Axis axis);

    bool _isVertical = true;
    float _spacing = 0;
    Margins _padding;
    Vector2 _align{0, 1};   // where the children stand in room that is left, from (0, 0) at the bottom left to (1, 1)
    bool _stretches = true; // children take the whole width of a column, or height of a row
};
