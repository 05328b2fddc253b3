#include "engine/render/Floor.hpp"

#include "engine/render/GroundShape.hpp"
#include "engine/render/SmoothLine.hpp"

namespace
{
constexpr int StepsAround = 6;

// Both sides of a way, with its ends cut straight.
std::vector<Vector2> FindSidesOf(const std::vector<Vector2>& line, float width)
{
    std::vector<Vector2> right, left;
    for (std::size_t i = 0; i < line.size(); ++i)
    {
        const Vector2 ahead = Normalised(line[std::min(i + 1, line.size() - 1)] - line[i > 0 ? i - 1 : 0]);
        const Vector2 aside = Vector2(-ahead.y, ahead.x) * (width / 2);
        right.push_back(line[i] - aside);
        left.push_back(line[i] + aside);
    }
    right.insert(right.end(), left.rbegin(), left.rend());
    return right;
}

// So that another floor may begin anywhere along it.
std::vector<Vector2> Divide(const std::vector<Vector2>& outline)
{
    constexpr float Longest = 0.8f;
    std::vector<Vector2> divided;
    for (std::size_t i = 0; i < outline.size(); ++i)
    {
        const Vector2 from = outline[i], to = outline[(i + 1) % outline.size()];
        const float count = std::max(1.0f, std::ceil(glm::distance(from, to) / Longest));
        for (float step = 0; step < count; ++step)
            divided.push_back(Mix(from, to, step / count));
    }
    return divided;
}
} // namespace

const std::vector<Vector2>& Floor::FindOutline() const
{
    if (!_outline.empty())
        return _outline;
    const auto& shape = GetObject().Get<GroundShape>();
    _outline = shape.FindLine(StepsAround);
    if (_outline.size() < 2)
        return _outline;
    if (shape.width > 0)
        _outline = FindSidesOf(_outline, shape.width);
    _outline = Divide(_outline);
    _bounds = {GetObject().ToWorld(_outline.front()), GetObject().ToWorld(_outline.front())};
    for (Vector2& point : _outline)
    {
        point = GetObject().ToWorld(point);
        _bounds = _bounds.Joined({point, point});
    }
    return _outline;
}

bool Floor::Covers(Vector2 place) const
{
    const std::vector<Vector2>& outline = FindOutline();
    return outline.size() > 2 && _bounds.Contains(place) && Contains(outline, place);
}

const std::vector<Floor::Line>& Floor::FindRim() const
{
    if (!_rim.empty() || FindOutline().size() < 3)
        return _rim;
    std::vector<const Floor*> others;
    if (const GameObject* const parent = GetObject().GetParent())
        for (const GameObject* const child : parent->GetChildren())
            if (const auto* const floor = child->Find<Floor>(); floor && floor != this)
                if (!floor->FindOutline().empty() && floor->_bounds.Overlaps(_bounds))
                    others.push_back(floor);
    const auto isOpen = [&](Vector2 place) {
        return std::any_of(others.begin(), others.end(), [&](const Floor* floor) { return floor->Covers(place); });
    };
    // Where a line that begins at `from` enters another floor, or leaves it.
    const auto findEdge = [&](Vector2 from, Vector2 to) {
        const bool isFirstOpen = isOpen(from);
        for (int i = 0; i < 6; ++i)
        {
            const Vector2 middle = (from + to) / 2.0f;
            (isOpen(middle) == isFirstOpen ? from : to) = middle;
        }
        return GetObject().ToLocal((from + to) / 2.0f);
    };

    std::vector<Vector2> around(_outline.rbegin(), _outline.rend());
    std::vector<bool> open;
    for (const Vector2 point : around)
        open.push_back(isOpen(point));
    const std::size_t count = around.size();
    const auto first = static_cast<std::size_t>(std::find(open.begin(), open.end(), true) - open.begin());
    if (first == count)
    {
        Line& line = _rim.emplace_back(Line{{}, true});
        for (const Vector2 point : around)
            line.points.push_back(GetObject().ToLocal(point));
        return _rim;
    }
    for (std::size_t i = 0; i < count; ++i)
    {
        const std::size_t here = (first + i) % count, next = (here + 1) % count;
        if (open[here] && !open[next])
            _rim.push_back({{findEdge(around[here], around[next])}, false});
        if (!open[next])
            _rim.back().points.push_back(GetObject().ToLocal(around[next]));
        if (!open[here] && open[next])
            _rim.back().points.push_back(findEdge(around[here], around[next]));
    }
    return _rim;
}
