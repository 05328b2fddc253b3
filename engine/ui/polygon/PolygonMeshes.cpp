#include "engine/ui/polygon/PolygonMeshes.hpp"

#include "engine/base/Hash.hpp"

namespace
{
std::vector<float> MakeKey(const PolygonLook& look, Vector2 size)
{
    std::vector<float> key;
    const auto add = [&](auto... numbers) {
        (key.push_back(static_cast<float>(numbers)), ...);
    };
    const auto addColour = [&](const Colour& c) {
        add(c.r, c.g, c.b, c.a);
    };
    const auto addLine = [&](const LineWidth& line) {
        add(line.width, line.position);
    };
    add(size.x, size.y, look.arcs.unitsPerPiece, look.arcs.mostPieces, look.body.isOn, look.stroke.isOn,
        look.shadow.isOn);
    if (look.body.isOn)
    {
        addColour(look.body.colour);
        addLine(look.body.softness);
        add(look.relief.lip, look.relief.shine);
        addColour(look.relief.lipColour);
        addColour(look.relief.shineColour);
    }
    if (look.stroke.isOn)
    {
        addColour(look.stroke.colour);
        addLine(look.stroke.line);
        addLine(look.stroke.softness);
    }
    if (look.shadow.isOn)
    {
        addColour(look.shadow.colour);
        addLine(look.shadow.softness);
        add(look.shadow.growth, look.shadow.offset, look.shadow.angle);
    }
    for (const PolygonCorner& corner : look.corners)
    {
        add(corner.anchor.x, corner.anchor.y, corner.offset.x, corner.offset.y, corner.rounding, corner.isPart);
        addColour(corner.colour);
    }
    return key;
}

// Lays rings of points around the outline, one for each edge of a band, and joins them.
class MeshBuilder
{
public:
    MeshBuilder(PolygonMesh& mesh, const std::vector<OutlinePoint>& outline) : _mesh(mesh), _outline(outline) {}

    // Each returns the ring's first point.
    std::uint32_t AddRing(float distance, const Colour& colour, Vector2 move = Vector2(0))
    {
        return Add(distance, move, [&](const OutlinePoint&) { return colour; });
    }
    std::uint32_t AddPaintedRing(float distance, const Colour& colour, bool isOfFace)
    {
        const std::uint32_t ring =
            Add(distance, Vector2(0), [&](const OutlinePoint& point) { return colour * point.colour; });
        for (std::uint32_t i = 0; i < Count(); ++i)
            _mesh.points[ring + i].isOfFace = isOfFace;
        return ring;
    }
    // Lifts the lower half of a ring.
    void Lift(std::uint32_t ring, float by)
    {
        for (std::uint32_t i = 0; i < Count(); ++i)
            if (_outline[i].position.y < 0)
                _mesh.points[ring + i].at.y += by;
    }

    // From its middle, so that the corners' colours mix evenly.
    void Fill(std::uint32_t ring)
    {
        if (Count() == 0)
            return;
        PolygonMesh::Point middle{{0, 0}, {0, 0, 0, 0}, _mesh.points[ring].isOfFace};
        const float part = 1 / static_cast<float>(Count());
        for (std::uint32_t i = 0; i < Count(); ++i)
        {
            const auto& [at, colour, isOfFace] = _mesh.points[ring + i];
            middle.at += at * part;
            middle.colour = {middle.colour.r + colour.r * part, middle.colour.g + colour.g * part,
                             middle.colour.b + colour.b * part, middle.colour.a + colour.a * part};
        }
        const auto centre = static_cast<std::uint32_t>(_mesh.points.size());
        _mesh.points.push_back(middle);
        for (std::uint32_t i = 0; i < Count(); ++i)
            AddTriangle(centre, ring + i, ring + (i + 1) % Count());
    }
    void Join(std::uint32_t inner, std::uint32_t outer)
    {
        for (std::uint32_t i = 0; i < Count(); ++i)
        {
            const std::uint32_t next = (i + 1) % Count();
            AddTriangle(inner + i, outer + i, outer + next);
            AddTriangle(inner + i, outer + next, inner + next);
        }
    }

private:
    std::uint32_t Count() const { return static_cast<std::uint32_t>(_outline.size()); }
    void AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c)
    {
        _mesh.indices.insert(_mesh.indices.end(), {a, b, c});
    }
    template <class Paint>
    std::uint32_t Add(float distance, Vector2 move, Paint paint)
    {
        const auto first = static_cast<std::uint32_t>(_mesh.points.size());
        for (const OutlinePoint& point : _outline)
            _mesh.points.push_back({point.position + point.normal * (distance * point.reach) + move, paint(point)});
        return first;
    }

    PolygonMesh& _mesh;
    const std::vector<OutlinePoint>& _outline;
};

// How far the edges of the bands lie outwards from the polygon's own.
struct Edges
{
    float body, bodyFade;
    float innerFade, inner, outer, outerFade;

    explicit Edges(const PolygonLook& look)
    {
        const LineWidth line = look.stroke.isOn ? look.stroke.line : LineWidth();
        const LineWidth softness = look.stroke.isOn ? look.stroke.softness : LineWidth();
        const float middle = line.GetMiddle(), half = line.width / 2, fade = softness.width / 2;
        const float outerMiddle = middle + half + softness.GetMiddle();
        const float innerMiddle = middle - half - softness.GetMiddle();
        outer = std::max(middle, outerMiddle - fade);
        outerFade = outerMiddle + fade;
        inner = std::min(middle, innerMiddle + fade);
        innerFade = innerMiddle - fade;

        const float bodyMiddle = middle - half + look.body.softness.GetMiddle();
        body = bodyMiddle - look.body.softness.width / 2;
        bodyFade = bodyMiddle + look.body.softness.width / 2;
        if (look.body.isOn && look.stroke.isOn) // the fill turns into the line, with nothing between them
            inner = innerFade = bodyFade = std::min(bodyFade, middle);
    }
};

void AddShadow(MeshBuilder& builder, const ShadowSettings& shadow)
{
    const Vector2 move = Rotated({shadow.offset, 0}, shadow.angle);
    const float middle = shadow.growth + shadow.softness.GetMiddle(), half = shadow.softness.width / 2;
    const std::uint32_t full = builder.AddRing(middle - half, shadow.colour, move);
    builder.Fill(full);
    if (half > 0)
        builder.Join(full, builder.AddRing(middle + half, shadow.colour.WithOpacity(0), move));
}

std::uint32_t AddBody(MeshBuilder& builder, const PolygonLook& look, const Edges& edges)
{
    const bool isFlat = look.relief.lip <= 0;
    const Colour& colour = isFlat ? look.body.colour : look.relief.lipColour;
    const std::uint32_t body = builder.AddPaintedRing(edges.body, colour, isFlat);
    builder.Fill(body);
    if (!look.stroke.isOn && look.body.softness.width > 0)
        builder.Join(body, builder.AddPaintedRing(edges.bodyFade, colour.WithOpacity(0), isFlat));
    if (isFlat)
        return body;

    const std::uint32_t face = builder.AddPaintedRing(edges.body, look.body.colour, true);
    const std::uint32_t fade = builder.AddPaintedRing(edges.body + 1, look.body.colour.WithOpacity(0), true);
    builder.Lift(face, look.relief.lip);
    builder.Lift(fade, look.relief.lip);
    builder.Fill(face);
    builder.Join(face, fade);
    return body;
}

// A bar with round ends, as far from the upper edge as it is thick, between the corners.
void AddShine(PolygonMesh& mesh, const PolygonLook& look, Vector2 size, const Edges& edges)
{
    float rounding = 0;
    for (const PolygonCorner& corner : look.corners)
        rounding = std::max(rounding, corner.isPart ? corner.rounding * size.y / 2 : corner.rounding);
    const float inset = std::min({rounding, size.x / 2, size.y / 2}) / 2 - edges.body + 1;
    const Vector2 bar(size.x - 2 * inset, look.relief.shine);
    if (bar.x <= bar.y)
        return;
    std::vector<PolygonCorner> corners;
    for (const Vector2 anchor : {Vector2(0, 0), Vector2(0, 1), Vector2(1, 1), Vector2(1, 0)})
        corners.push_back({.anchor = anchor, .rounding = bar.y, .colour = {}});
    std::vector<OutlinePoint> outline;
    BuildOutline(outline, corners, bar, look.arcs);
    MeshBuilder builder(mesh, outline);
    const Vector2 middle(0, size.y / 2 + edges.body - bar.y);
    const std::uint32_t full = builder.AddRing(-0.5f, look.relief.shineColour, middle);
    builder.Fill(full);
    builder.Join(full, builder.AddRing(0.5f, look.relief.shineColour.WithOpacity(0), middle));
}

void AddStroke(MeshBuilder& builder, const StrokeSettings& stroke, const Edges& edges,
               std::optional<std::uint32_t> body)
{
    const Colour clear = stroke.colour.WithOpacity(0);
    const std::uint32_t inner = builder.AddRing(edges.inner, stroke.colour);
    const std::uint32_t outer = edges.inner < edges.outer ? builder.AddRing(edges.outer, stroke.colour) : inner;
    if (body)
        builder.Join(*body, inner);
    if (outer != inner)
        builder.Join(inner, outer);
    if (stroke.softness.width <= 0)
        return;
    if (!body)
        builder.Join(builder.AddRing(edges.innerFade, clear), inner);
    builder.Join(outer, builder.AddRing(edges.outerFade, clear));
}

std::shared_ptr<const PolygonMesh> Build(const PolygonLook& look, Vector2 size)
{
    auto mesh = std::make_shared<PolygonMesh>();
    std::vector<OutlinePoint> outline;
    BuildOutline(outline, look.corners, size, look.arcs);
    MeshBuilder builder(*mesh, outline);
    const Edges edges(look);

    if (look.shadow.isOn)
        AddShadow(builder, look.shadow);
    std::optional<std::uint32_t> body;
    if (look.body.isOn)
        body = AddBody(builder, look, edges);
    if (look.body.isOn && look.relief.shine > 0)
        AddShine(*mesh, look, size, edges);
    if (look.stroke.isOn)
        AddStroke(builder, look.stroke, edges, body);
    return mesh;
}
} // namespace

std::size_t PolygonMeshes::Hash::operator()(const Key& key) const
{
    return HashOf({reinterpret_cast<const char*>(key.data()), key.size() * sizeof(float)});
}

std::shared_ptr<const PolygonMesh> PolygonMeshes::Get(const PolygonLook& look, Vector2 size)
{
    auto& known = _meshes[MakeKey(look, size)];
    std::shared_ptr<const PolygonMesh> mesh = known.lock();
    if (mesh)
        return mesh;
    known = mesh = Build(look, size);
    if (_meshes.size() >= _cleanAt)
    {
        std::erase_if(_meshes, [](const auto& entry) { return entry.second.expired(); });
        _cleanAt = std::max<std::size_t>(64, 2 * _meshes.size());
    }
    return mesh;
}

std::size_t PolygonMeshes::Count() const
{
    return static_cast<std::size_t>(
        std::count_if(_meshes.begin(), _meshes.end(), [](const auto& entry) { return !entry.second.expired(); }));
}
