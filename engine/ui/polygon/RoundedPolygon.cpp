#include "engine/ui/polygon/RoundedPolygon.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/render/Ribbon.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/ui/Graphic.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/polygon/PolygonMeshes.hpp"

namespace
{
void Clamp(LineWidth& line)
{
    line.width = std::max(line.width, 0.0f);
}
} // namespace

RoundedPolygon::RoundedPolygon()
{
    _isTouchTarget = false;
    for (const Vector2 anchor : {Vector2(0, 0), Vector2(0, 1), Vector2(1, 1), Vector2(1, 0)})
        _corners.push_back({.anchor = anchor, .colour = {}});
}

void RoundedPolygon::Describe(Fields<RoundedPolygon>& fields)
{
    fields.Add<&RoundedPolygon::_rounding>("rounding", [](const std::optional<float>& rounding) {
        return std::string(rounding.value_or(0) < 0 ? "must not be less than 0" : "");
    });
    fields.Add<&RoundedPolygon::_sprite>("sprite");
    fields.Add<&RoundedPolygon::_body>("body");
    fields.Add<&RoundedPolygon::_relief>("relief");
    fields.Add<&RoundedPolygon::_stroke>("stroke");
    fields.Add<&RoundedPolygon::_shadow>("shadow");
    fields.Add<&RoundedPolygon::_arcs>("arcs");
    fields.Add<&RoundedPolygon::_corners>("corners");
}

void RoundedPolygon::Awake()
{
    if (_rounding)
        SetRounding(*_rounding);
}

void RoundedPolygon::SetBody(BodySettings body)
{
    Clamp(body.softness);
    Change(_body, std::move(body));
}

void RoundedPolygon::SetStroke(StrokeSettings stroke)
{
    Clamp(stroke.line);
    Clamp(stroke.softness);
    Change(_stroke, std::move(stroke));
}

void RoundedPolygon::SetShadow(ShadowSettings shadow)
{
    shadow.growth = std::max(shadow.growth, 0.0f);
    Clamp(shadow.softness);
    Change(_shadow, std::move(shadow));
}

void RoundedPolygon::SetCorners(std::vector<PolygonCorner> corners)
{
    Change(_corners, std::move(corners));
}

void RoundedPolygon::SetRounding(float rounding)
{
    std::vector<PolygonCorner> corners = _corners;
    for (PolygonCorner& corner : corners)
    {
        corner.rounding = rounding;
        corner.isPart = false;
    }
    SetCorners(std::move(corners));
}

Rect RoundedPolygon::GetSolidBox() const
{
    constexpr Vector2 Anchors[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    const Vector2 size = GetSize();
    const auto isSquare = [](const PolygonCorner& corner, Vector2 anchor) {
        return corner.anchor == anchor && corner.offset == Vector2(0) && corner.colour.a >= 1;
    };
    if (!_body.isOn || _body.colour.a < 1 || GetColour().a < 1 || !_sprite.name.empty() ||
        !std::ranges::equal(_corners, Anchors, isSquare))
        return {};
    float inset = 0;
    for (const PolygonCorner& corner : _corners)
        inset = std::max(inset, corner.isPart ? std::min(size.x, size.y) / 2 : corner.rounding);
    const float edge = (_stroke.isOn ? _stroke.line.width + _stroke.softness.width : _body.softness.width) + 1;
    return GetRectTransform().GetRect().Grown(-std::max(inset, edge) - _relief.lip);
}

void RoundedPolygon::SetSprite(std::string_view address)
{
    Change(_sprite, {std::string(address)});
}

void RoundedPolygon::FillMesh(UiMesh& mesh)
{
    const Rect rect = GetRectTransform().GetRect();
    if (FindTurning(_corners, rect.GetSize()) == Turning::CounterClockwise)
        Log::Warning("The corners of {} run counter-clockwise, so it stays empty. List them the other way round.",
                     GetObject().GetPath());
    _shape = _meshes->Get({_body, _relief, _stroke, _shadow, _arcs, _corners}, rect.GetSize());

    const SpriteImage image =
        _sprite.name.empty() ? mesh.GetPlain(rect) : mesh.Stretch(_sprites->Find(_sprite.name), rect);
    const auto texture = [&](Vector2 at) {
        const Vector2 part = glm::clamp((at - image.box.min) / image.box.GetSize(), Vector2(0), Vector2(1));
        return TexturePoint{static_cast<std::uint16_t>(Mix(image.topLeft.u, image.bottomRight.u, part.x)),
                            static_cast<std::uint16_t>(Mix(image.bottomRight.v, image.topLeft.v, part.y))};
    };
    const Vector2 middle = rect.GetCentre();
    for (const PolygonMesh::Point& point : _shape->points)
    {
        const ByteColour own = point.colour * GetColour();
        const bool isPicture = point.isOfFace || _sprite.name.empty(); // else the picture must not colour it
        mesh.vertices.push_back({point.at + middle, texture(point.at + middle),
                                 isPicture ? own : ByteColour(0, 0, 0, own.a),
                                 isPicture ? ByteColour(0, 0, 0, 0) : ByteColour(own.r, own.g, own.b, 0), image.page});
    }
    mesh.indices = _shape->indices;
    if (_stroke.isOn && !_stroke.pattern.sprite.name.empty())
        AddPattern(mesh, middle);
}

void RoundedPolygon::AddPattern(UiMesh& mesh, Vector2 middle) const
{
    const StrokeSettings& stroke = _stroke;
    std::vector<OutlinePoint> outline;
    BuildOutline(outline, _corners, GetSize(), _arcs);
    std::vector<RibbonPoint> ribbon;
    float length = 0;
    for (const OutlinePoint& point : outline)
    {
        const Vector2 at = middle + point.position + point.normal * (stroke.line.GetMiddle() * point.reach);
        length += ribbon.empty() ? 0 : glm::distance(ribbon.back().at, at);
        ribbon.push_back({at, stroke.line.width, GetColour()});
    }
    if (ribbon.empty())
        return;
    length += glm::distance(ribbon.back().at, ribbon.front().at);
    FindSides(ribbon, true);

    Sprite& sprite = _sprites->Find(stroke.pattern.sprite.name);
    const Vector2 drawn = sprite.GetBox().GetSize();
    const float scale = stroke.line.width / drawn.y;
    const float wanted = stroke.pattern.length > 0 ? stroke.pattern.length : drawn.x * scale;
    DrawList list;
    AddPatternedRibbon(list, ribbon, true, mesh.Show(sprite, scale * mesh.fineness),
                       length / std::max(std::round(length / wanted), 1.0f), stroke.pattern.offset);
    for (auto quad = static_cast<std::uint32_t>(mesh.vertices.size()), i = 0u; i < list.CountVertices() / 4; ++i)
        for (const std::uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u})
            mesh.indices.push_back(quad + i * 4 + corner);
    mesh.vertices.insert(mesh.vertices.end(), list.GetVertices().begin(), list.GetVertices().end());
}
