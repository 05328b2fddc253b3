#include "engine/ui/polygon/PolygonOutline.hpp"

#include "engine/base/Fields.hpp"

namespace
{
constexpr float SamePlace = 0.001f;

// Where two arcs touch, or an arc is as good as a point, one of both points is enough.
void AddPoint(std::vector<OutlinePoint>& outline, Vector2 position, const Colour& colour)
{
    if (outline.empty() || glm::distance(outline.back().position, position) > SamePlace)
        outline.push_back({position, colour});
}

void AddCorner(std::vector<OutlinePoint>& outline, const PolygonCorner& corner, Vector2 before, Vector2 at,
               Vector2 after, const ArcSettings& arcs)
{
    const Vector2 in = Normalised(at - before), out = Normalised(after - at);
    const float most = std::min(glm::distance(before, at), glm::distance(at, after)) / 2;
    const float cut = std::min(corner.isPart ? corner.rounding * most : corner.rounding, most);
    const float turn = std::acos(std::clamp(glm::dot(in, out), -1.0f, 1.0f)); // clockwise, in radians
    if (cut <= 0 || turn < 0.002f)
        return AddPoint(outline, at, corner.colour);

    const float radius = cut / std::tan(turn / 2);
    const Vector2 centre = at - in * cut + Vector2(in.y, -in.x) * radius;
    const float wanted = arcs.unitsPerPiece > 0 ? std::nearbyint(turn * radius / arcs.unitsPerPiece) : 0;
    const int pieces = std::max(4, static_cast<int>(std::min(wanted, static_cast<float>(arcs.mostPieces))));
    for (int i = 0; i <= pieces; ++i)
    {
        const float turned = ToDegrees(turn) * static_cast<float>(i) / static_cast<float>(pieces);
        AddPoint(outline, centre + Rotated(Vector2(-in.y, in.x) * radius, -turned), corner.colour);
    }
}

void FindNormals(std::vector<OutlinePoint>& outline)
{
    Vector2 in = Normalised(outline.front().position - outline.back().position);
    for (std::size_t i = 0; i < outline.size(); ++i)
    {
        OutlinePoint& point = outline[i];
        const Vector2 out = Normalised(outline[(i + 1) % outline.size()].position - point.position);
        const Vector2 along = Normalised(in + out);
        point.normal = {-along.y, along.x};
        // Exact for an edge that runs straight on and for a right angle.
        point.reach = 1 + (1 - std::abs(glm::dot(in, out))) * (std::sqrt(2.0f) - 1);
        in = out;
    }
}
} // namespace

void PolygonCorner::Describe(Fields<PolygonCorner>& fields)
{
    fields.Add<&PolygonCorner::anchor>("anchor");
    fields.Add<&PolygonCorner::offset>("offset");
    fields.Add<&PolygonCorner::rounding>("rounding", AtLeast(0));
    fields.Add<&PolygonCorner::isPart>("isPart");
    fields.Add<&PolygonCorner::colour>("colour");
}

void ArcSettings::Describe(Fields<ArcSettings>& fields)
{
    fields.Add<&ArcSettings::unitsPerPiece>("unitsPerPiece", AtLeast(0));
    fields.Add<&ArcSettings::mostPieces>("mostPieces", AtLeast(1));
}

Turning FindTurning(std::span<const PolygonCorner> corners, Vector2 size)
{
    bool turnsRight = false, turnsLeft = false;
    const std::size_t count = corners.size();
    for (std::size_t i = 0; i < count; ++i)
    {
        const Vector2 at = corners[(i + 1) % count].GetPosition(size);
        const float turn = Cross(at - corners[i].GetPosition(size), corners[(i + 2) % count].GetPosition(size) - at);
        turnsRight |= turn < 0;
        turnsLeft |= turn > 0;
    }
    return count < 3 || (turnsRight && turnsLeft) ? Turning::Bent
           : turnsLeft                            ? Turning::CounterClockwise
                                                  : Turning::Clockwise;
}

void BuildOutline(std::vector<OutlinePoint>& outline, std::span<const PolygonCorner> corners, Vector2 size,
                  const ArcSettings& arcs)
{
    outline.clear();
    if (FindTurning(corners, size) != Turning::Clockwise)
        return;
    const std::size_t count = corners.size();
    for (std::size_t i = 0; i < count; ++i)
        AddCorner(outline, corners[i], corners[(i + count - 1) % count].GetPosition(size), corners[i].GetPosition(size),
                  corners[(i + 1) % count].GetPosition(size), arcs);
    while (outline.size() > 1 && glm::distance(outline.front().position, outline.back().position) <= SamePlace)
        outline.pop_back();
    FindNormals(outline);
}
