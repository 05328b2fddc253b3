// Where a tree of the user interface is drawn: over the screen, or standing in the world.
//
// A canvas over the screen covers all of it, and its units are pixels of a screen of the reference size, so that
// templates need no other. In the world its object's scale says how large a unit is, and with an order below 0 it lies
// on the ground, below whoever walks there. A canvas below another one only changes the order of drawing.
#pragma once

#include "engine/ui/UiPart.hpp"

class Canvas : public UiPart
{
public:
    static void Describe(Fields<Canvas>& fields);

    const Canvas& GetRoot() const;
    bool IsInWorld() const { return _isInWorld; }

    // Higher ones are drawn over lower ones, whatever canvas they are below. Nothing: in the order of the one above.
    std::optional<int> GetOrder() const { return _order; }
    void SetOrder(std::optional<int> order);

    // Pixels, or world units, for one unit of the canvas.
    float GetScaleFactor() const;

    // Covers a screen of that size.
    void Fit(Vector2 pixels);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    bool _isInWorld = false;
    std::optional<int> _order;
    Vector2 _referenceSize{1280, 720};
    // Which side of the screen keeps the reference length: 0 the width, 1 the height, between them a mixture. Nothing:
    // the whole reference area fits, whatever the shape of the screen.
    std::optional<float> _match;
    bool _isRoot = false;
};
