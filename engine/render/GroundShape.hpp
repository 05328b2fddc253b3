// A road, a yard or a patch of bare earth: a smooth shape on the ground with a darker rim and, on roads, two faint
// wheel tracks.
#pragma once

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
    Colour trackColour = Colour::FromHex(0xD2AE5F, 0.35f);

    GroundShape() { layer = DrawLayer::Ground; }
    void Construct(AtlasPages& pages) { _pages = &pages; }
    static void Describe(Fields<GroundShape>& fields);

    // Whether a place in the world, or one less than `margin` away, lies on it.
    bool Covers(Vector2 place, float margin = 0) const;

    Rect GetBounds() const override;
    void Draw(DrawList& list, float pixelsPerUnit) override;

protected:
    void Awake() override;

private:
    void Build();
    void BuildBands(float pixelsPerUnit);
    void AddArea(const std::vector<Vector2>& outline);

    AtlasPages* _pages = nullptr;
    std::vector<Vector2> _line;    // smooth, in the world
    std::vector<Vertex> _vertices; // of an area
    std::vector<std::uint32_t> _indices;
    std::vector<Vertex> _bands; // quads
    float _bandsFineness = 0;
    Rect _bounds;
};
