#include "engine/render/GroundShape.hpp"

#include "engine/base/Fields.hpp"
#include "engine/render/AtlasPages.hpp"
#include "engine/render/Ribbon.hpp"
#include "engine/scene/GameObject.hpp"

namespace
{
constexpr int StepsPerPiece = 10;

// A smooth curve through all points (Catmull-Rom), closed or with free ends.
std::vector<Vector2> Smooth(const std::vector<Vector2>& points, bool isClosed)
{
    const int count = static_cast<int>(points.size());
    if (count < 3)
        return points;
    const auto at = [&](int i) {
        return points[static_cast<std::size_t>(isClosed ? (i + count) % count : std::clamp(i, 0, count - 1))];
    };
    std::vector<Vector2> curve;
    for (int piece = 0; piece < (isClosed ? count : count - 1); ++piece)
        for (int step = 0; step < StepsPerPiece; ++step)
        {
            const float t = static_cast<float>(step) / StepsPerPiece;
            const Vector2 a = at(piece - 1), b = at(piece), c = at(piece + 1), d = at(piece + 2);
            curve.push_back(0.5f * (2.0f * b + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * t * t +
                                    (3.0f * b - a - 3.0f * c + d) * t * t * t));
        }
    if (!isClosed)
        curve.push_back(points.back());
    return curve;
}

float DistanceToSegment(Vector2 p, Vector2 a, Vector2 b)
{
    const Vector2 along = b - a;
    const float length = glm::dot(along, along);
    const float t = length > 0 ? std::clamp(glm::dot(p - a, along) / length, 0.0f, 1.0f) : 0;
    return glm::length(p - a - along * t);
}

float Cross(Vector2 a, Vector2 b)
{
    return a.x * b.y - a.y * b.x;
}

bool IsInTriangle(Vector2 p, Vector2 a, Vector2 b, Vector2 c)
{
    return Cross(b - a, p - a) >= 0 && Cross(c - b, p - b) >= 0 && Cross(a - c, p - c) >= 0;
}
} // namespace

void GroundShape::Describe(Fields<GroundShape>& fields)
{
    fields.Add<&GroundShape::points>("points");
    fields.Add<&GroundShape::width>("width", AtLeast(0));
    fields.Add<&GroundShape::colour>("colour");
    fields.Add<&GroundShape::rimColour>("rimColour");
    fields.Add<&GroundShape::rim>("rim", AtLeast(0));
    fields.Add<&GroundShape::trackColour>("trackColour");
}

void GroundShape::Awake()
{
    Build();
}

void GroundShape::Build()
{
    _vertices.clear();
    _indices.clear();
    std::vector<Vector2> placed;
    for (const Vector2 point : points)
        placed.push_back(GetObject().ToWorld(point));
    _line = Smooth(placed, width <= 0);
    if (_line.size() < 2)
        return;

    if (width <= 0)
        AddArea(_line);
    _bandsFineness = 0;

    _bounds = {_line.front(), _line.front()};
    for (const Vector2 point : _line)
        _bounds = _bounds.Joined({point, point});
    _bounds = _bounds.Grown(width / 2 + rim);
}

// What runs along the line. Its edges are smoothed by pixels, so it is built for one zoom.
void GroundShape::BuildBands(float pixelsPerUnit)
{
    _bandsFineness = pixelsPerUnit;
    DrawList list;
    const bool isRoad = width > 0;
    const auto add = [&](float distance, float bandWidth, const Colour& paint) {
        std::vector<RibbonPoint> ribbon;
        for (const Vector2 point : _line)
            ribbon.push_back({point, bandWidth, paint});
        FindSides(ribbon, !isRoad);
        for (RibbonPoint& point : ribbon)
            point.at += point.side * distance;
        AddRibbon(list, ribbon, !isRoad, _pages->GetWhite(), 1 / pixelsPerUnit);
    };
    if (isRoad)
    {
        add(0, width + 2 * rim, rimColour);
        add(0, width, colour);
        for (const float side : {-0.21f, 0.21f})
            add(side * width, 0.1f, trackColour);
    }
    else
        add(0, rim, rimColour);
    _bands.assign(list.GetVertices().begin(), list.GetVertices().end());
}

// Cuts off ears until nothing is left.
void GroundShape::AddArea(const std::vector<Vector2>& outline)
{
    float area = 0;
    for (std::size_t i = 0; i < outline.size(); ++i)
    {
        _vertices.push_back({outline[i], _pages->GetWhite(), colour});
        area += Cross(outline[i], outline[(i + 1) % outline.size()]);
    }
    std::vector<std::uint32_t> left;
    for (std::size_t i = 0; i < outline.size(); ++i)
        left.push_back(static_cast<std::uint32_t>(area > 0 ? i : outline.size() - 1 - i));
    for (std::size_t i = 0, tries = 0; left.size() > 2 && tries < left.size(); ++tries)
    {
        const std::size_t count = left.size();
        const std::uint32_t a = left[(i + count - 1) % count], b = left[i % count], c = left[(i + 1) % count];
        const bool isEar = Cross(outline[b] - outline[a], outline[c] - outline[b]) >= 0 &&
                           std::none_of(left.begin(), left.end(), [&](std::uint32_t other) {
                               return other != a && other != b && other != c &&
                                      IsInTriangle(outline[other], outline[a], outline[b], outline[c]);
                           });
        if (isEar)
        {
            _indices.insert(_indices.end(), {a, b, c});
            left.erase(left.begin() + static_cast<std::ptrdiff_t>(i % count));
            tries = 0;
        }
        else
            ++i;
        i %= left.size();
    }
}

bool GroundShape::Covers(Vector2 place, float margin) const
{
    if (_line.size() < 2 || !_bounds.Grown(margin).Contains(place))
        return false;
    const float reach = width / 2 + rim + margin;
    for (std::size_t i = 0; i + 1 < _line.size(); ++i)
        if (DistanceToSegment(place, _line[i], _line[i + 1]) < reach)
            return true;
    if (width > 0)
        return false;
    bool isInside = false;
    for (std::size_t i = 0, before = _line.size() - 1; i < _line.size(); before = i++)
        if ((_line[i].y > place.y) != (_line[before].y > place.y) &&
            place.x <
                (_line[before].x - _line[i].x) * (place.y - _line[i].y) / (_line[before].y - _line[i].y) + _line[i].x)
            isInside = !isInside;
    return isInside;
}

Rect GroundShape::GetBounds() const
{
    return _bounds;
}

void GroundShape::Draw(DrawList& list, float pixelsPerUnit)
{
    if (_line.size() < 2)
        return;
    if (_bandsFineness != pixelsPerUnit)
        BuildBands(pixelsPerUnit);
    list.AddMesh(_vertices, _indices);
    std::copy(_bands.begin(), _bands.end(), list.AddQuads(_bands.size() / 4).begin());
}
