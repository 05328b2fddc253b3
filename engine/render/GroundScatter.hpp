// Strews small drawings over the land, always the same way for the same seed: grass, flowers, pebbles, large pale
// patches, or tufts that stand and sway. It leaves out what bare GroundShapes cover. Only what the camera sees is
// worked out, so a land may be endless.
#pragma once

#include "engine/render/SpriteName.hpp"
#include "engine/render/WorldGraphic.hpp"

class Clocks;
class Sprite;
class Sprites;

class GroundScatter : public WorldGraphic
{
public:
    struct Kind
    {
        SpriteName sprite;
        float weight = 1;
        static void Describe(Fields<Kind>& fields);
    };
    std::vector<Kind> kinds;
    Rect area;                 // around its object
    float spacing = 3;         // about one in a square of this side
    float chance = 0.7f;       // that a square has one
    float clearance = 0.2f;    // kept from roads and yards
    Vector2 scale{0.9f, 1.1f}; // least and most
    float opacity = 1;
    bool isOutside = false; // keeps off the Floors
    bool isInside = false;  // keeps wholly on them
    int seed = 1;
    float sway = 0;   // how much it bends in the wind and before a rider
    Vector2 drift{0}; // units a second: the shadows of clouds. What drifts has no edge and is everywhere

    GroundScatter() { layer = DrawLayer::Flat; }
    static void Describe(Fields<GroundScatter>& fields);

    Rect GetBounds() const override;
    void Draw(DrawList& list, float pixelsPerUnit) override;
    void Prepare() override;

protected:
    void Start() override;

private:
    struct Spot
    {
        Vector2 at; // from the origin
        float scale;
        Sprite* sprite;
        bool isMirrored;
    };
    // What was strewn is remembered by squares of the land.
    static constexpr int SquareSide = 8; // in spacings
    struct Square
    {
        int x, y;
        std::vector<Spot> spots;
    };
    void LookAtGround();
    const Square& Strew(int x, int y);
    bool LiesInside(Vector2 at, float halfWidth) const;
    Vector2 FindOrigin() const;

    Needed<Sprites> _sprites;
    Needed<const Clocks> _clocks;
    std::vector<const class GroundShape*> _shapes; // of this state of the ground
    std::vector<const class Floor*> _floors;       // the same, to lie inside of
    int _groundState = -1;
    std::vector<Square> _squares;
    float _reach = 0; // of the largest drawing
};
