#include "engine/physics/Box2D.hpp"

namespace
{
// Below this Box2D takes corners for one and the same.
constexpr float LeastSize = 0.01f;

void WithPolygon(const b2Vec2* corners, int count, FunctionRef<void(const b2Shape&)> use)
{
    float area = 0;
    for (int i = 1; i + 1 < count; ++i)
        area += b2Cross(corners[i] - corners[0], corners[i + 1] - corners[0]) / 2;
    if (std::abs(area) < LeastSize * LeastSize)
        return;
    b2PolygonShape polygon;
    polygon.Set(corners, count);
    use(polygon);
}
} // namespace

void WithShape(const ColliderPiece& piece, const Affine& place, FunctionRef<void(const b2Shape&)> use)
{
    std::array<b2Vec2, ColliderPiece::MostCorners> corners;
    for (std::size_t i = 0; i < piece.count; ++i)
        corners[i] = ToBox(place * piece.corners[i]);
    if (piece.count == 1)
    {
        b2CircleShape circle;
        circle.m_p = corners[0];
        circle.m_radius = piece.radius * std::max(glm::length(place.x), glm::length(place.y));
        use(circle);
    }
    else if (piece.count == 2)
    {
        b2EdgeShape edge;
        edge.SetTwoSided(corners[0], corners[1]);
        if (b2Distance(corners[0], corners[1]) > LeastSize)
            use(edge);
    }
    else
        WithPolygon(corners.data(), static_cast<int>(piece.count), use);
}
