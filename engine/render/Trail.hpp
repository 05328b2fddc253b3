// What its object leaves behind as it moves: the streak of a bullet, the dust of a wheel. It narrows and fades to its
// end.
#pragma once

#include "engine/render/Ribbon.hpp"
#include "engine/render/WorldGraphic.hpp"

#include <deque>

class AtlasPages;
class Clocks;

class Trail : public WorldGraphic
{
public:
    float seconds = 0.3f; // until a place is forgotten
    float width = 0.1f;   // at its object
    float endWidth = 0;
    Colour colour;
    Colour endColour{1, 1, 1, 0};

    static void Describe(Fields<Trail>& fields);

    // Forgets the way so far: before its object jumps elsewhere.
    void Clear() { _places.clear(); }

    Rect GetBounds() const override;
    void Draw(DrawList& list, float pixelsPerUnit) override;

protected:
    void OnEnable() override;
    void LateUpdate() override;

private:
    struct Place
    {
        Vector2 at;
        double time;
    };
    std::deque<Place> _places; // the oldest first
    std::vector<RibbonPoint> _ribbon;
    Needed<AtlasPages> _pages;
    Needed<Clocks> _clocks;
};
