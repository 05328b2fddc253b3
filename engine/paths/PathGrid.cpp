#include "engine/paths/PathGrid.hpp"

#include "engine/base/SlicedWork.hpp"
#include "engine/physics/Body.hpp"
#include "engine/physics/Collider.hpp"

namespace
{
constexpr float Rounding = 1e-3f;

float DistanceToEdge(Vector2 point, Vector2 a, Vector2 b)
{
    const Vector2 edge = b - a;
    const float length = glm::dot(edge, edge);
    const float along = length > 0 ? std::clamp(glm::dot(point - a, edge) / length, 0.0f, 1.0f) : 0;
    return glm::length(point - a - edge * along);
}

// Zero inside. The corners go round in either direction.
float DistanceTo(const ColliderPiece& piece, Vector2 point)
{
    float distance = std::numeric_limits<float>::max();
    bool isLeft = false, isRight = false;
    for (std::size_t i = 0; i < piece.count; ++i)
    {
        const Vector2 a = piece.corners[i], b = piece.corners[(i + 1) % piece.count];
        const float side = (b.x - a.x) * (point.y - a.y) - (b.y - a.y) * (point.x - a.x);
        isLeft |= side > 0;
        isRight |= side < 0;
        distance = std::min(distance, DistanceToEdge(point, a, b) - piece.radius);
    }
    return piece.count > 2 && isLeft != isRight ? 0 : std::max(distance, 0.0f);
}

Rect BoundsOf(const ColliderPiece& piece)
{
    Rect bounds{piece.corners[0], piece.corners[0]};
    for (std::size_t i = 1; i < piece.count; ++i)
        bounds = bounds.Joined({piece.corners[i], piece.corners[i]});
    return bounds.Grown(piece.radius);
}
} // namespace

PathGrid::PathGrid(const Rect& area, float cellSize)
    : _corner(area.min - Vector2(cellSize)), _cellSize(cellSize),
      _width(static_cast<std::uint32_t>(std::ceil(area.GetWidth() / cellSize)) + 2),
      _height(static_cast<std::uint32_t>(std::ceil(area.GetHeight() / cellSize)) + 2), _free(_width * _height)
{
    for (std::uint32_t y = 1; y + 1 < _height; ++y)
        std::fill_n(_free.begin() + y * _width + 1, _width - 2, 1);
}

void PathGrid::BlockScenery(const World& world, LayerMask layers, float clearance)
{
    const Rect all{GetMiddle(0), GetMiddle(static_cast<Cell>(_free.size() - 1))};
    BlockIn({&all, 1}, world, layers, clearance);
}

// In whole cells: what stands just outside a part may block the cell at its edge.
void PathGrid::Renew(const World& world, LayerMask layers, float clearance, std::span<const Rect> parts)
{
    std::vector<Rect> cells;
    for (const Rect& part : parts)
        cells.push_back(Rect{GetMiddle(CellAt(part.min)), GetMiddle(CellAt(part.max))}.Grown(_cellSize / 4));
    for (const Rect& part : cells)
        Free(part);
    BlockIn(cells, world, layers, clearance);
}

void PathGrid::BlockIn(std::span<const Rect> parts, const World& world, LayerMask layers, float clearance)
{
    world.ForEach<Collider>([&](Collider& collider) {
        const Body* const body = collider.GetBody();
        const bool isStill = !body || body->GetKind() == BodyKind::Static;
        if (!isStill || collider.IsTrigger() || !(layers >> collider.GetObject().GetLayer() & 1))
            return;
        const Affine& place = collider.GetObject().GetAffine();
        collider.VisitPieces([&](ColliderPiece piece) {
            for (std::size_t i = 0; i < piece.count; ++i)
                piece.corners[i] = place * piece.corners[i];
            piece.radius *= std::max(glm::length(place.x), glm::length(place.y));
            const Rect reach = BoundsOf(piece).Grown(clearance);
            for (const Rect& part : parts)
                if (const Rect shared = reach.Shared(part); !shared.IsEmpty())
                    Block(piece, clearance, shared);
        });
        Breathe(1);
    });
    _numbers.clear();
}

void PathGrid::Block(const ColliderPiece& piece, float clearance, const Rect& part)
{
    const Cell first = CellAt(part.min), last = CellAt(part.max);
    for (Cell row = first / _width; row <= last / _width; ++row)
        for (Cell cell = row * _width + first % _width; cell <= row * _width + last % _width; ++cell)
            if (_free[cell] && DistanceTo(piece, GetMiddle(cell)) < clearance)
                _free[cell] = 0;
    const Cell cells = (last / _width - first / _width + 1) * (last % _width - first % _width + 1);
    Breathe(1 + static_cast<int>(cells / 64));
}

void PathGrid::Set(const Rect& part, bool isFree)
{
    const Cell first = CellAt(part.min), last = CellAt(part.max);
    for (Cell row = first / _width; row <= last / _width; ++row)
        std::fill(&_free[row * _width + first % _width], &_free[row * _width + last % _width] + 1, isFree);
    _numbers.clear();
}

Vector2 PathGrid::GetMiddle(Cell cell) const
{
    const Vector2 cells(static_cast<float>(cell % _width), static_cast<float>(cell / _width));
    return _corner + (cells + Vector2(0.5f)) * _cellSize;
}

bool PathGrid::IsClear(Vector2 from, Vector2 to) const
{
    if (from.x > to.x)
        std::swap(from, to);
    const Cell first = ColumnAt(from.x), last = ColumnAt(to.x);
    const float slope = first < last ? (to.y - from.y) / (to.x - from.x) : 0;
    for (Cell column = first; column <= last; ++column)
    {
        // The rows that the line crosses in this column.
        const float left = _corner.x + static_cast<float>(column) * _cellSize;
        const float begin = column == first ? from.y : from.y + (left - from.x) * slope;
        const float end = column == last ? to.y : from.y + (left + _cellSize - from.x) * slope;
        const Cell highest = RowAt(std::max(begin, end) + Rounding);
        for (Cell row = RowAt(std::min(begin, end) - Rounding); row <= highest; ++row)
            if (!_free[row * _width + column])
                return false;
    }
    return true;
}

std::optional<Vector2> PathGrid::FindNearest(Vector2 place) const
{
    if (IsFree(place))
        return place;
    const Cell found = FindFree(place);
    return found == NoCell ? std::nullopt : std::optional(GetMiddle(found));
}

bool PathGrid::AreConnected(Vector2 a, Vector2 b) const
{
    const Cell one = FindFree(a), other = FindFree(b);
    return one != NoCell && RegionOf(one) == RegionOf(other);
}

// Looks along ever larger squares around the place, until what it found is nearer than the next.
PathGrid::Cell PathGrid::FindIn(std::uint32_t region, Vector2 place) const
{
    const int x = static_cast<int>(ColumnAt(place.x)), y = static_cast<int>(RowAt(place.y));
    const int width = static_cast<int>(_width), height = static_cast<int>(_height);
    Cell nearest = NoCell;
    int nearestSquared = std::numeric_limits<int>::max();
    for (int ring = 0; ring < std::max(width, height) && ring * ring < nearestSquared; ++ring)
        for (int dy = std::max(-ring, -y); dy <= std::min(ring, height - 1 - y); ++dy)
            for (int dx = -ring; dx <= ring; dx += std::abs(dy) == ring ? 1 : std::max(2 * ring, 1))
            {
                if (x + dx < 0 || x + dx >= width || dx * dx + dy * dy >= nearestSquared)
                    continue;
                const Cell cell = static_cast<Cell>((y + dy) * width + x + dx);
                if (!_free[cell] || (region != AnyRegion && RegionOf(cell) != region))
                    continue;
                nearest = cell;
                nearestSquared = dx * dx + dy * dy;
            }
    return nearest;
}

std::uint32_t PathGrid::RegionOf(Cell cell) const
{
    if (_numbers.empty())
        FindRegions();
    return _regions[_numbers[cell]];
}

// Row by row, since a rider may wait for it: the land has hundreds of thousands of cells, but few gaps.
void PathGrid::FindRegions() const
{
    _numbers.assign(_free.size(), 0);
    _regions.assign(1, 0);
    for (auto begin = std::ranges::find(_free, 1); begin != _free.end();)
    {
        const auto end = std::find(begin, _free.end(), 0); // at the border at the latest
        const auto number = static_cast<std::uint32_t>(_regions.size());
        _regions.push_back(number);
        std::uint32_t joined = 0;
        const auto last = static_cast<Cell>(end - _free.begin());
        for (auto cell = static_cast<Cell>(begin - _free.begin()); cell < last; ++cell)
        {
            _numbers[cell] = number;
            const std::uint32_t below = _numbers[cell - _width];
            if (below == 0 || below == joined)
                continue;
            Join(number, below);
            joined = below;
        }
        begin = std::find(end, _free.end(), 1);
    }
    for (std::uint32_t& region : _regions)
        region = _regions[region]; // the lower ones are done
}

void PathGrid::Join(std::uint32_t one, std::uint32_t other) const
{
    const auto findLowest = [&](std::uint32_t number) {
        while (_regions[number] != number)
            number = _regions[number] = _regions[_regions[number]];
        return number;
    };
    one = findLowest(one);
    other = findLowest(other);
    _regions[std::max(one, other)] = std::min(one, other);
}
