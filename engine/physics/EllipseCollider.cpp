#include "engine/physics/EllipseCollider.hpp"

#include "engine/base/Fields.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/ColliderShapes.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/render/EllipseLine.hpp"
#include "engine/render/Line.hpp"

void EllipseCollider::Describe(Fields<EllipseCollider>& fields)
{
    fields.Add<&EllipseCollider::_isFilled>("isFilled");
}

void EllipseCollider::SetFilled(bool isFilled)
{
    _isFilled = isFilled;
    _points.clear();
}

void EllipseCollider::FollowLine()
{
    Line& line = GetObject().Get<EllipseLine>().GetLine();
    const float width = line.width + 2 * line.ink;
    if (line.GetPoints() == _points && width == _width)
        return;
    _points = line.GetPoints();
    _width = width;

    // Its points run counter-clockwise, so that the left edge is the inner one.
    Path inner, outer;
    const std::vector<Vector2> edges = line.GetEdges();
    for (std::size_t i = 0; i < edges.size(); ++i)
        (i % 2 == 0 ? inner : outer).push_back(GetObject().ToLocal(edges[i]));
    if (_isFilled)
        SetPaths({outer});
    else
        SetPaths({inner, outer});
}
