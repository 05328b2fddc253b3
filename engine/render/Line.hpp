// A line through points: a rope, a wire, a ring on the ground. Plain with an inked rim, or with a pattern that repeats
// along it and may run.
//
//     rope.SetPoints({hand, neck});
//     rope.SetPattern("Lasso3_InGame");
//     rope.patternOffset -= clocks.GetDelta();
#pragma once

#include "engine/render/Ribbon.hpp"
#include "engine/render/SpriteName.hpp"
#include "engine/render/WorldGraphic.hpp"

class AtlasPages;
class Sprite;
class Sprites;

class Line : public WorldGraphic
{
public:
    float width = 0.07f;
    Colour colour = Colour::FromHex(0xFCC740);
    float ink = 0.04f; // a rim on both sides, not counted in the width
    Colour inkColour = Colour::FromHex(0x3D2333);
    bool isLoop = false;     // the last point is joined to the first
    bool isOnObject = false; // its points are those of its object's own space, not of the world's
    float patternOffset = 0; // in lengths of the pattern

    Line() { layer = DrawLayer::Air; }
    static void Describe(Fields<Line>& fields);

    const std::vector<Vector2>& GetPoints() const { return _points; }
    void SetPoints(std::vector<Vector2> points) { _points = std::move(points); }
    void SetPoint(std::size_t index, Vector2 point) { _points.at(index) = point; }

    // A sprite that covers the whole width, rim included. Empty for plain colour.
    void SetPattern(SpriteAddress address);

    // Its left and right edge at each point, in pairs, in the world: the shape of a collider.
    std::vector<Vector2> GetEdges();

    Rect GetBounds() const override;
    void Draw(DrawList& list, float pixelsPerUnit) override;

protected:
    void Awake() override;

private:
    void BuildRibbon();

    std::vector<Vector2> _points;
    SpriteName _patternName;
    Needed<AtlasPages> _pages;
    Needed<Sprites> _sprites;
    Sprite* _pattern = nullptr;
    std::vector<RibbonPoint> _ribbon;
};
