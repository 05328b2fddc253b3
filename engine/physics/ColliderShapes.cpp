#include "engine/physics/ColliderShapes.hpp"

#include "engine/base/Fields.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Physics.hpp"

namespace
{
constexpr float LeastSlice = 0.01f;

void VisitOutline(const PolygonCollider::Path& path, Vector2 offset, FunctionRef<void(const ColliderPiece&)> visit)
{
    for (std::size_t i = 0; i < path.size(); ++i)
    {
        ColliderPiece edge;
        edge.Add(path[i] + offset);
        edge.Add(path[(i + 1) % path.size()] + offset);
        visit(edge);
    }
}

bool IsConvex(const PolygonCollider::Path& path)
{
    bool turnsLeft = false, turnsRight = false;
    for (std::size_t i = 0; i < path.size(); ++i)
    {
        const Vector2 a = path[(i + 1) % path.size()] - path[i];
        const Vector2 b = path[(i + 2) % path.size()] - path[(i + 1) % path.size()];
        const float turn = Cross(a, b);
        turnsLeft |= turn > 0;
        turnsRight |= turn < 0;
    }
    return turnsLeft != turnsRight;
}

// Where the paths cross two heights, from left to right. Between an odd crossing and the next is the inside.
struct Crossing
{
    float below, above;
};

std::vector<Crossing> FindCrossings(const std::vector<PolygonCollider::Path>& paths, float low, float high)
{
    std::vector<Crossing> crossings;
    for (const auto& path : paths)
        for (std::size_t i = 0; i < path.size(); ++i)
        {
            const Vector2 a = path[i], b = path[(i + 1) % path.size()];
            if (std::min(a.y, b.y) > low || std::max(a.y, b.y) < high)
                continue;
            const auto at = [&](float y) {
                return Mix(a.x, b.x, (y - a.y) / (b.y - a.y));
            };
            crossings.push_back({at(low), at(high)});
        }
    std::sort(crossings.begin(), crossings.end(),
              [](const Crossing& a, const Crossing& b) { return a.below + a.above < b.below + b.above; });
    return crossings;
}

// Cuts the area at the height of each corner, which leaves pieces with four corners or three. The heights are rounded,
// so that no slice is too thin to count.
void VisitSlices(std::vector<PolygonCollider::Path> paths, Vector2 offset,
                 FunctionRef<void(const ColliderPiece&)> visit)
{
    std::vector<float> heights;
    for (auto& path : paths)
        for (Vector2& corner : path)
            heights.push_back(corner.y = std::round(corner.y / LeastSlice) * LeastSlice);
    std::sort(heights.begin(), heights.end());

    float low = heights.empty() ? 0 : heights.front();
    for (const float high : heights)
    {
        if (high == low)
            continue;
        const auto crossings = FindCrossings(paths, low, high);
        for (std::size_t i = 0; i + 1 < crossings.size(); i += 2)
        {
            ColliderPiece piece;
            piece.Add(Vector2(crossings[i].below, low) + offset);
            piece.Add(Vector2(crossings[i + 1].below, low) + offset);
            piece.Add(Vector2(crossings[i + 1].above, high) + offset);
            piece.Add(Vector2(crossings[i].above, high) + offset);
            visit(piece);
        }
        low = high;
    }
}
} // namespace

void CircleCollider::Describe(Fields<CircleCollider>& fields)
{
    fields.Add<&CircleCollider::_radius>("radius", AtLeast(0));
}

void CircleCollider::SetRadius(float radius)
{
    _radius = radius;
    Reshape();
}

void CircleCollider::VisitPieces(FunctionRef<void(const ColliderPiece&)> visit) const
{
    ColliderPiece circle;
    circle.Add(GetOffset());
    circle.radius = _radius;
    visit(circle);
}

void BoxCollider::Describe(Fields<BoxCollider>& fields)
{
    fields.Add<&BoxCollider::_size>("size");
}

void BoxCollider::SetSize(Vector2 size)
{
    _size = size;
    Reshape();
}

void BoxCollider::VisitPieces(FunctionRef<void(const ColliderPiece&)> visit) const
{
    const Rect box = Rect::Around(GetOffset(), _size);
    ColliderPiece piece;
    piece.Add(box.min);
    piece.Add({box.max.x, box.min.y});
    piece.Add(box.max);
    piece.Add({box.min.x, box.max.y});
    visit(piece);
}

void PolygonCollider::Describe(Fields<PolygonCollider>& fields)
{
    fields.Include<Collider>();
    fields.Add<&PolygonCollider::_paths>("paths");
    fields.Add<&PolygonCollider::_isHollow>("isHollow");
}

void PolygonCollider::SetPaths(std::vector<Path> paths)
{
    _paths = std::move(paths);
    Reshape();
}

void PolygonCollider::SetHollow(bool isHollow)
{
    _isHollow = isHollow;
    Reshape();
}

void PolygonCollider::VisitPieces(FunctionRef<void(const ColliderPiece&)> visit) const
{
    if (_isHollow)
        for (const Path& path : _paths)
            VisitOutline(path, GetOffset(), visit);
    else if (_paths.size() == 1 && _paths[0].size() <= ColliderPiece::MostCorners && IsConvex(_paths[0]))
    {
        ColliderPiece piece;
        for (const Vector2 corner : _paths[0])
            piece.Add(corner + GetOffset());
        visit(piece);
    }
    else
        VisitSlices(_paths, GetOffset(), visit);
}
