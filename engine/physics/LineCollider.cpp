#include "engine/physics/LineCollider.hpp"

#include "engine/physics/ColliderShapes.hpp"
#include "engine/render/Line.hpp"
#include "engine/scene/GameObject.hpp"

void LineCollider::Describe(Fields<LineCollider>& fields)
{
    fields.Add<&LineCollider::_isFilled>("filled");
}

void LineCollider::Shape()
{
    // The line goes counter-clockwise, so that its right edge is the outer one.
    PolygonCollider::Path inner, outer;
    const std::vector<Vector2> edges = GetObject().Get<Line>().GetEdges();
    for (std::size_t i = 0; i + 1 < edges.size(); i += 2)
    {
        inner.push_back(GetObject().ToLocal(edges[i]));
        outer.push_back(GetObject().ToLocal(edges[i + 1]));
    }
    auto& collider = GetObject().Get<PolygonCollider>();
    std::vector<PolygonCollider::Path> paths{std::move(outer)};
    if (!_isFilled)
        paths.push_back(std::move(inner));
    if (paths != collider.GetPaths())
        collider.SetPaths(std::move(paths));
}
