#include "engine/render/SmoothLine.hpp"

std::vector<Vector2> SmoothLine(const std::vector<Vector2>& points, bool isClosed, int steps)
{
    const int count = static_cast<int>(points.size());
    if (count < 3)
        return points;
    const auto at = [&](int i) {
        return points[static_cast<std::size_t>(isClosed ? (i + count) % count : std::clamp(i, 0, count - 1))];
    };
    std::vector<Vector2> curve;
    for (int piece = 0; piece < (isClosed ? count : count - 1); ++piece)
        for (int step = 0; step < steps; ++step)
        {
            const float t = static_cast<float>(step) / static_cast<float>(steps);
            const Vector2 a = at(piece - 1), b = at(piece), c = at(piece + 1), d = at(piece + 2);
            curve.push_back(0.5f * (2.0f * b + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * t * t +
                                    (3.0f * b - a - 3.0f * c + d) * t * t * t));
        }
    if (!isClosed)
        curve.push_back(points.back());
    return curve;
}

std::vector<Vector2> Simplified(const std::vector<Vector2>& line, float tolerance)
{
    constexpr std::size_t MostAtOnce = 12;
    // Whether all points between two others lie on the straight line that joins them.
    const auto isStraight = [&](std::size_t from, std::size_t to) {
        const Vector2 along = line[to] - line[from];
        const float reach = tolerance * glm::length(along);
        for (std::size_t i = from + 1; i < to; ++i)
            if (const Vector2 aside = line[i] - line[from]; std::abs(Cross(along, aside)) > reach)
                return false;
        return true;
    };
    std::vector<Vector2> left;
    for (std::size_t at = 0; at < line.size();)
    {
        left.push_back(line[at]);
        std::size_t next = at + 1;
        while (next + 1 < line.size() && next - at < MostAtOnce && isStraight(at, next + 1))
            ++next;
        at = next;
    }
    return left;
}

float AreaOf(const std::vector<Vector2>& outline)
{
    float area = 0;
    for (std::size_t i = 0; i < outline.size(); ++i)
        area += Cross(outline[i], outline[(i + 1) % outline.size()]) / 2;
    return area;
}

bool Contains(const std::vector<Vector2>& outline, Vector2 place)
{
    bool isInside = false;
    for (std::size_t i = 0, before = outline.size() - 1; i < outline.size(); before = i++)
    {
        const Vector2 a = outline[i], b = outline[before];
        if ((a.y > place.y) != (b.y > place.y) && place.x < (b.x - a.x) * (place.y - a.y) / (b.y - a.y) + a.x)
            isInside = !isInside;
    }
    return isInside;
}
