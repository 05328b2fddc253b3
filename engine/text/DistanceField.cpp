#include "engine/text/DistanceField.hpp"

namespace
{
// So many straight pieces that nobody sees the corners between them. `length`: along the curve's controls, in pixels.
int CountPieces(float length)
{
    return std::clamp(static_cast<int>(length / 3) + 1, 2, 8);
}

// Which pixels lie inside: along each row, every line that is crossed adds or takes one.
std::vector<int> CountTurns(const Contours& contours, Vector2 corner, int width, int height)
{
    std::vector<int> turns(static_cast<std::size_t>(width) * height);
    for (const auto& [from, to] : contours.GetSegments())
    {
        const bool isRising = from.y < to.y;
        const Vector2 low = (isRising ? from : to) - corner, high = (isRising ? to : from) - corner;
        const int first = std::max(0, static_cast<int>(std::ceil(low.y - 0.5f)));
        const int end = std::min(height, static_cast<int>(std::ceil(high.y - 0.5f)));
        for (int y = first; y < end; ++y)
        {
            const float crossing = low.x + (high.x - low.x) * (y + 0.5f - low.y) / (high.y - low.y);
            const int x = std::max(0, static_cast<int>(std::ceil(crossing - 0.5f)));
            if (x < width)
                turns[y * width + x] += isRising ? 1 : -1;
        }
    }
    for (int y = 0; y < height; ++y)
        for (int x = 1; x < width; ++x)
            turns[y * width + x] += turns[y * width + x - 1];
    return turns;
}

// Squared distances to the nearest line, nowhere above reach².
std::vector<float> MeasureDistances(const Contours& contours, Vector2 corner, int width, int height, float reach)
{
    std::vector<float> squares(static_cast<std::size_t>(width) * height, reach * reach);
    for (const auto& segment : contours.GetSegments())
    {
        const Vector2 from = segment.from - corner, along = segment.to - segment.from;
        const float length = glm::dot(along, along);
        if (length == 0)
            continue;
        const Vector2 slope = along / length;
        const auto first = [&](float a, float b) {
            return std::max(0, static_cast<int>(std::min(a, b) - reach));
        };
        const auto end = [&](float a, float b, int size) {
            return std::min(size, static_cast<int>(std::max(a, b) + reach) + 1);
        };
        const int left = first(from.x, from.x + along.x), right = end(from.x, from.x + along.x, width);
        const int bottom = first(from.y, from.y + along.y), top = end(from.y, from.y + along.y, height);
        for (int y = bottom; y < top; ++y)
        {
            float* const row = &squares[y * width];
            const float dy = y + 0.5f - from.y;
            for (int x = left; x < right; ++x)
            {
                const float dx = x + 0.5f - from.x;
                const float t = std::min(std::max(dx * slope.x + dy * slope.y, 0.0f), 1.0f);
                const float awayX = dx - along.x * t, awayY = dy - along.y * t;
                row[x] = std::min(row[x], awayX * awayX + awayY * awayY);
            }
        }
    }
    return squares;
}
} // namespace

void Contours::Begin(Vector2 at)
{
    _pen = at;
}

void Contours::LineTo(Vector2 to)
{
    _segments.push_back({_pen, to});
    _pen = to;
}

void Contours::CurveTo(Vector2 control, Vector2 to)
{
    const Vector2 from = _pen;
    const int pieces = CountPieces(glm::distance(from, control) + glm::distance(control, to));
    for (int i = 1; i <= pieces; ++i)
    {
        const float t = static_cast<float>(i) / static_cast<float>(pieces);
        LineTo(Mix(Mix(from, control, t), Mix(control, to, t), t));
    }
}

void Contours::CurveTo(Vector2 control1, Vector2 control2, Vector2 to)
{
    const Vector2 from = _pen;
    const int pieces =
        CountPieces(glm::distance(from, control1) + glm::distance(control1, control2) + glm::distance(control2, to));
    for (int i = 1; i <= pieces; ++i)
    {
        const float t = static_cast<float>(i) / static_cast<float>(pieces);
        const Vector2 a = Mix(from, control1, t), b = Mix(control1, control2, t), c = Mix(control2, to, t);
        LineTo(Mix(Mix(a, b, t), Mix(b, c, t), t));
    }
}

Rect Contours::GetBounds() const
{
    if (_segments.empty())
        return {};
    Rect bounds{_segments.front().from, _segments.front().from};
    for (const Segment& segment : _segments)
        bounds = bounds.Joined({segment.to, segment.to});
    return bounds;
}

DistanceField DistanceField::From(const Contours& contours, Vector2 corner, int width, int height, float reach)
{
    const auto turns = CountTurns(contours, corner, width, height);
    const auto squares = MeasureDistances(contours, corner, width, height, reach);
    DistanceField field{width, height, std::vector<std::uint8_t>(squares.size())};
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
        {
            const std::size_t from = y * width + x, to = (height - 1 - y) * width + x;
            const float distance = std::sqrt(squares[from]) / reach;
            field.pixels[to] = static_cast<std::uint8_t>(Edge + 127 * (turns[from] ? distance : -distance));
        }
    return field;
}
