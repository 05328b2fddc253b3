#include "engine/render/EllipseLine.hpp"

#include "engine/base/Fields.hpp"
#include "engine/render/Line.hpp"
#include "engine/scene/GameObject.hpp"

Vector2 Ellipse::GetPoint(float part) const
{
    const float turned = part * 2 * Pi;
    return Rotated(radius * Vector2(std::cos(turned), std::sin(turned)), angle);
}

std::vector<Vector2> Ellipse::GetPoints(int count) const
{
    std::vector<Vector2> points;
    for (int i = 0; i < count; ++i)
        points.push_back(GetPoint(static_cast<float>(i) / static_cast<float>(count)));
    return points;
}

void EllipseLine::Describe(Fields<EllipseLine>& fields)
{
    fields.Add<&EllipseLine::_radius>("radius");
    fields.Add<&EllipseLine::_angle>("angle");
    fields.Add<&EllipseLine::_points>("points", AtLeast(3));
}

void EllipseLine::SetRadius(Vector2 radius)
{
    _radius = radius;
    Shape();
}

Line& EllipseLine::GetLine() const
{
    return GetObject().Get<Line>();
}

Vector2 EllipseLine::GetPoint(float part) const
{
    return GetObject().ToWorld(Ellipse{_radius, _angle}.GetPoint(part));
}

void EllipseLine::Shape()
{
    Line& line = GetLine();
    line.isLoop = true;
    line.isOnObject = true;
    line.SetPoints(Ellipse{_radius, _angle}.GetPoints(_points));
}
