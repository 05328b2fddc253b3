#include "engine/physics/EllipseCollider.hpp"

#include "engine/base/Fields.hpp"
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
    const Line& line = GetObject().Get<EllipseLine>().GetLine();
    if (line.GetPoints() == _points && line.width == _width)
        return;
    _points = line.GetPoints();
    _width = line.width;

    Path inner, outer;
    for (std::size_t i = 0; i < _points.size(); ++i)
    {
        const Vector2 before = _points[i > 0 ? i - 1 : _points.size() - 1], after = _points[(i + 1) % _points.size()];
        const Vector2 outwards = Rotated(Normalised(after - before), -90);
        inner.push_back(_points[i] - outwards * (_width / 2));
        outer.push_back(_points[i] + outwards * (_width / 2));
    }
    if (_isFilled)
        SetPaths({outer});
    else
        SetPaths({inner, outer});
}
