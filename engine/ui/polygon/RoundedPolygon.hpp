// A shape with rounded corners, an outline and a shadow: plates, slots, badges, buttons. It needs no drawing, stays
// sharp at any size, and code can give it another colour at any time.
//
//     "Polygon": { "rounding": 14, "body": { "colour": "FFF5DC" }, "stroke": { "colour": "3D2333" } }
#pragma once

#include "engine/ui/Graphic.hpp"
#include "engine/ui/polygon/PolygonMeshes.hpp"

class Sprites;

class RoundedPolygon : public Graphic
{
public:
    RoundedPolygon();
    static void Describe(Fields<RoundedPolygon>& fields);

    const BodySettings& GetBody() const { return _body; }
    const ReliefSettings& GetRelief() const { return _relief; }
    const ShadowSettings& GetShadow() const { return _shadow; }
    const std::vector<PolygonCorner>& GetCorners() const { return _corners; }

    // Widths below 0 count as 0.
    void SetBody(BodySettings body);
    void SetRelief(ReliefSettings relief) { Change(_relief, std::move(relief)); }
    void SetStroke(StrokeSettings stroke);
    void SetShadow(ShadowSettings shadow);
    // Clockwise, and turning one way only: anything else draws nothing.
    void SetCorners(std::vector<PolygonCorner> corners);
    // The same for all corners, in units. More than half the height gives a pill.
    void SetRounding(float rounding);

    Rect GetSolidBox() const override;

    const std::string& GetSprite() const { return _sprite.name; }
    // A picture that the polygon cuts its shape from; the fill colours it.
    void SetSprite(SpriteAddress address);

protected:
    void Awake() override;
    void FillMesh(UiMesh& mesh) override;

private:
    template <class Settings>
    void Change(Settings& settings, Settings&& wanted)
    {
        if (settings == wanted)
            return;
        settings = std::move(wanted);
        MarkVerticesDirty();
    }
    void AddPattern(UiMesh& mesh, Vector2 middle) const;

    Needed<PolygonMeshes> _meshes;
    Needed<Sprites> _sprites;
    BodySettings _body;
    ReliefSettings _relief;
    StrokeSettings _stroke;
    ShadowSettings _shadow;
    ArcSettings _arcs;
    std::vector<PolygonCorner> _corners;
    std::optional<float> _rounding; // from templates, for all corners
    SpriteName _sprite;
    std::shared_ptr<const PolygonMesh> _shape;
};
