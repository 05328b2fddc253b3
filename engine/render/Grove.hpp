// Fills the GroundShape beside it with what stands there: a wood with a close edge, a field of maize, boulders. Each
// thing has its own place before or behind whoever passes, and turns pale while it hides the hero. Roads stay free.
#pragma once

#include "engine/render/GroundScatter.hpp"

class Grove : public WorldGraphic
{
public:
    std::vector<GroundScatter::Kind> kinds;
    std::vector<GroundScatter::Kind> edgeKinds; // along the outline; if none are given, the same
    float spacing = 1.8f;                       // 0 for none but those along the outline, or along the middle of a road
    float edgeSpacing = 1.4f;                   // 0 for no row along the outline
    Vector2 scale{0.85f, 1.1f};
    float sway = 0;
    int seed = 1;

    static void Describe(Fields<Grove>& fields);

    Rect GetBounds() const override { return _bounds; }
    void Draw(DrawList& list, float pixelsPerUnit) override;
    void Prepare() override;

protected:
    void Start() override;

private:
    struct Plant
    {
        Vector2 at;
        float scale; // below zero: mirrored
        Sprite* sprite;
        float opacity = 1;
    };
    void Fill();
    void AddEdge(const class GroundShape& shape);
    void AddRows(const GroundShape& shape);
    void Add(const std::vector<GroundScatter::Kind>& from, Vector2 at, class PlaceNoise& noise);

    Needed<Sprites> _sprites;
    Needed<const Clocks> _clocks;
    std::vector<Plant> _plants;            // from left to right
    std::vector<const GroundShape*> _bare; // roads through it, while it is filled
    Rect _bounds;
    float _reach = 0;
    double _drawnAt = 0;
    bool _isFilled = false; // it is when it first comes into view: a land has many, and nobody sees them all
};
