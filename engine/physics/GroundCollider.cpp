#include "engine/physics/GroundCollider.hpp"

#include "engine/base/Fields.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/ColliderShapes.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/render/GroundShape.hpp"

namespace
{
// Coarser than it is drawn, which nobody feels.
constexpr int StepsInArea = 3, StepsInRiver = 6;

std::vector<Vector2> FindSides(const std::vector<Vector2>& line, bool isLoop)
{
    std::vector<Vector2> sides;
    const std::size_t count = line.size();
    for (std::size_t i = 0; i < count; ++i)
    {
        const Vector2 before = i > 0 ? line[i - 1] : isLoop ? line.back() : line[i];
        const Vector2 after = i + 1 < count ? line[i + 1] : isLoop ? line.front() : line[i];
        const Vector2 along = Normalised(after - before);
        sides.emplace_back(-along.y, along.x);
    }
    return sides;
}
} // namespace

void GroundCollider::Describe(Fields<GroundCollider>& fields)
{
    fields.Add<&GroundCollider::_inset>("inset");
    fields.Add<&GroundCollider::_rise>("rise");
    fields.Add<&GroundCollider::_gaps>("gaps");
}

void GroundCollider::Awake()
{
    const auto& shape = GetObject().Get<GroundShape>();
    const bool isRiver = shape.width > 0;
    std::vector<Vector2> line = shape.FindLine(isRiver ? StepsInRiver : StepsInArea);
    const std::vector<Vector2> sides = FindSides(line, !isRiver);
    if (!isRiver)
    {
        for (std::size_t i = 0; i < line.size(); ++i)
            line[i] += sides[i] * _inset;
        return SetPaths({line});
    }
    const float half = shape.width / 2 - _inset;
    for (std::size_t i = 0; i + 1 < line.size(); ++i)
    {
        const Vector2 middle = (line[i] + line[i + 1]) / 2.0f;
        if (std::any_of(_gaps.begin(), _gaps.end(), [&](const Rect& gap) { return gap.Contains(middle); }))
            continue;
        ColliderPiece& piece = _pieces.emplace_back();
        if (_rise > 0)
        {
            const Vector2 low(0, -half), high(0, _rise);
            for (const Vector2 corner : {line[i] + low, line[i + 1] + low, line[i + 1] + high, line[i] + high})
                piece.Add(corner);
            continue;
        }
        for (const Vector2 corner : {line[i] + sides[i] * half, line[i] - sides[i] * half,
                                     line[i + 1] - sides[i + 1] * half, line[i + 1] + sides[i + 1] * half})
            piece.Add(corner);
    }
}

void GroundCollider::VisitPieces(FunctionRef<void(const ColliderPiece&)> visit) const
{
    if (_pieces.empty())
        return PolygonCollider::VisitPieces(visit);
    for (const ColliderPiece& piece : _pieces)
        visit(piece);
}
