#include "engine/render/Ribbon.hpp"

#include "engine/render/AtlasPages.hpp"
#include "engine/render/SpriteImage.hpp"

namespace
{
// Calls `visit(a, b)` for the ends of each piece of the line.
template <class Visit>
void ForEachPiece(std::span<const RibbonPoint> points, bool isLoop, Visit visit)
{
    for (std::size_t i = 0; i + 1 < points.size(); ++i)
        visit(points[i], points[i + 1]);
    if (isLoop && points.size() > 2)
        visit(points.back(), points.front());
}

Vertex MakePlain(Vector2 at, TexturePoint white, ByteColour colour, bool isSeen)
{
    if (!isSeen)
        colour.a = 0;
    return {at, white, colour};
}
} // namespace

void FindSides(std::span<RibbonPoint> points, bool isLoop)
{
    // To the left of the piece that leaves each point; where two points are one, that of the piece before it.
    const std::size_t count = points.size();
    Vector2 left(0);
    for (int round = 0; round < 2; ++round) // the second one is for a line that begins with such points
        for (std::size_t i = 0; i < count; ++i)
        {
            const bool isLast = i + 1 == count;
            const Vector2 along = isLast && !isLoop ? Vector2(0) : points[isLast ? 0 : i + 1].at - points[i].at;
            if (glm::dot(along, along) > 1e-10f)
                left = Normalised({-along.y, along.x});
            points[i].side = left;
        }

    Vector2 before = isLoop && count > 0 ? points.back().side : Vector2(0);
    for (std::size_t i = 0; i < count; ++i)
    {
        const Vector2 after = points[i].side;
        if (i > 0 || isLoop)
            points[i].side = (before + after) / std::max(1 + glm::dot(before, after), 0.5f);
        before = after;
    }
}

// Three quads for each piece: the band, and a rim of one pixel on both sides in which it fades out.
void AddRibbon(DrawList& list, std::span<const RibbonPoint> points, bool isLoop, TexturePoint white, float pixel)
{
    ForEachPiece(points, isLoop, [&](const RibbonPoint& a, const RibbonPoint& b) {
        const auto quads = list.AddQuads(3);
        const auto across = [&](const RibbonPoint& point, int first, int second) {
            const float inner = std::max(point.width - pixel, 0.0f) / 2, outer = (point.width + pixel) / 2;
            const float places[] = {outer, inner, -inner, -outer};
            for (int band = 0; band < 3; ++band)
            {
                const Vector2 from = point.at + point.side * places[band];
                const Vector2 to = point.at + point.side * places[band + 1];
                quads[band * 4 + first] = MakePlain(from, white, point.colour, band != 0);
                quads[band * 4 + second] = MakePlain(to, white, point.colour, band != 2);
            }
        };
        across(a, 1, 0);
        across(b, 2, 3);
    });
}

void AddPatternedRibbon(DrawList& list, std::span<const RibbonPoint> points, bool isLoop, const SpriteImage& pattern,
                        float length, float offset)
{
    // Less along the line, so that no clear rim shows between two repeats (the drawing may end within its last pixel);
    // half a pixel more across it, where that rim makes the edge smooth.
    constexpr Vector2 HalfPixel = 32768.0f / Vector2(AtlasPages::PageWidth, AtlasPages::PageHeight);
    const float left = pattern.topLeft.u + 3 * HalfPixel.x, right = pattern.bottomRight.u - 3 * HalfPixel.x;
    const auto onPage = [](float place) {
        return static_cast<std::uint16_t>(std::clamp(place, 0.0f, 65535.0f));
    };
    const std::uint16_t top = onPage(pattern.topLeft.v - HalfPixel.y);
    const std::uint16_t bottom = onPage(pattern.bottomRight.v + HalfPixel.y);
    const float height = static_cast<float>(pattern.bottomRight.v - pattern.topLeft.v);
    const float widening = 0.5f * (1 + 2 * HalfPixel.y / std::max(height, 1.0f));

    float part = offset - std::floor(offset); // of the pattern, where the next quad begins
    ForEachPiece(points, isLoop, [&](const RibbonPoint& a, const RibbonPoint& b) {
        const float pieceLength = glm::length(b.at - a.at);
        const auto put = [&](Vertex& vertex, float along, float side, float texture, std::uint16_t v) {
            const Vector2 edge = Mix(a.side * a.width, b.side * b.width, along) * (side * widening);
            vertex = {Mix(a.at, b.at, along) + edge,
                      {onPage(Mix(left, right, texture)), v},
                      a.colour,
                      {0, 0, 0, 0},
                      pattern.page};
        };
        for (float done = 0; done < pieceLength;)
        {
            const float next = std::min(pieceLength, done + std::max((1 - part) * length, 1e-4f));
            const float end = std::min(part + (next - done) / length, 1.0f);
            const float from = done / pieceLength, to = next / pieceLength;
            const auto quad = list.AddQuads(1);
            put(quad[0], from, -1, part, bottom);
            put(quad[1], from, 1, part, top);
            put(quad[2], to, 1, end, top);
            put(quad[3], to, -1, end, bottom);
            done = next;
            part = end >= 0.9999f ? 0 : end;
        }
    });
}
