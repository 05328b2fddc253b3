// A road, a yard, a pond or a river: a smooth shape on the ground with a darker rim. Where shapes of the same order
// meet, they flow into each other: all rims lie below all surfaces, and the wheel tracks of a side road end at the
// main one.
#pragma once

#include "engine/base/FunctionRef.hpp"
#include "engine/render/WorldGraphic.hpp"

class AtlasPages;

class GroundShape : public WorldGraphic
{
public:
    // Around or along its object's place. A road runs through them, an area lies within them.
    std::vector<Vector2> points;
    float width = 0; // of a road; 0 makes it an area
    Colour colour = Colour::FromHex(0xE3BA7C);
    Colour rimColour = Colour::FromHex(0xD2AE5F);
    float rim = 0.08f;
    // A second surface, so far within the edge: the light water of a pond. 0 for none.
    float core = 0;
    Colour coreColour;
    Colour trackColour = Colour::FromHex(0xE2A566, 0.45f); // of the two wheel tracks on a road
    bool isOvergrown = false;                              // grass and flowers grow on it too
    bool isDusty = true;                                   // hooves raise dust on it

    GroundShape() { layer = DrawLayer::Ground; }
    static void Describe(Fields<GroundShape>& fields);

    // Whether a place in the world, or one less than `margin` away, lies on it.
    bool Covers(Vector2 place, float margin = 0) const;
    // Whether the land there is bare earth: a road, a yard.
    static bool IsDustAt(const World& world, Vector2 place);
    // Its smooth middle line or, of an area, its outline, counter-clockwise. In its object's space, also before it
    // is awake. So many steps from one point to the next.
    std::vector<Vector2> FindLine(int steps) const;

    Rect GetBounds() const override;
    void Draw(DrawList& list, float pixelsPerUnit) override;
    void Prepare() override;

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    // Lower ones first, those of all shapes together.
    enum Layer
    {
        Rims,
        Surfaces,
        Cores,
        Tracks,
        BetweenTracks
    };
    // A stretch of a band along the line, in quads.
    struct Stretch
    {
        Layer layer;
        Rect bounds;
        std::size_t first, count;
    };
    struct Fill
    {
        Layer layer;
        std::vector<Vertex> corners;
    };

    void BuildFor(float pixelsPerUnit);
    void Build(float pixelsPerUnit);
    void AddBand(Layer layer, float bandWidth, const Colour& paint, float pixel);
    void AddFill(Layer layer, float inset, const Colour& paint, float pixel);
    void AddStretches(Layer layer, std::span<const struct RibbonPoint> knots,
                      FunctionRef<void(DrawList&, std::span<const RibbonPoint>)> add);

    Needed<AtlasPages> _pages;
    std::vector<Vector2> _line; // in the world
    std::vector<std::uint32_t> _indices;
    std::vector<Fill> _fills;
    std::vector<Stretch> _stretches;
    std::vector<Vertex> _quads;
    float _fineness = 0; // that its edges are smoothed for
    Rect _bounds;
};
