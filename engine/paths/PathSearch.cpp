#include "engine/paths/PathSearch.hpp"

namespace
{
// Lengths in whole numbers, so that cells can be sorted by counting: 17 to 12 is near enough to the square root of two.
constexpr std::uint32_t Straight = 12, Diagonal = 17;

struct Goal
{
    int x, y;

    std::uint32_t GetLeastWay(int fromX, int fromY) const
    {
        const auto dx = static_cast<std::uint32_t>(std::abs(fromX - x));
        const auto dy = static_cast<std::uint32_t>(std::abs(fromY - y));
        return Straight * std::max(dx, dy) + (Diagonal - Straight) * std::min(dx, dy);
    }
};
} // namespace

const std::vector<PathSearch::Cell>& PathSearch::Find(const PathGrid& grid, Cell from, Cell to)
{
    const int width = static_cast<int>(grid.GetWidth());
    const Goal goal{static_cast<int>(to) % width, static_cast<int>(to) / width};
    if (_nodes.size() != grid.GetCellCount())
        _nodes.assign(grid.GetCellCount(), {});
    ++_search;
    _effort = 0;
    for (auto& open : _open)
        open.clear();
    _openCount = 0;

    std::uint32_t least = goal.GetLeastWay(static_cast<int>(from) % width, static_cast<int>(from) / width);
    Reach(from, from, 0, least);
    for (; _openCount > 0; ++least)
    {
        auto& open = _open[least % _open.size()];
        while (!open.empty())
        {
            const auto [cell, cost] = open.back();
            open.pop_back();
            --_openCount;
            if (cell == to)
            {
                TraceBack(from, to);
                return _turns;
            }
            if (_nodes[cell].cost != cost) // a shorter way came up meanwhile
                continue;
            ++_effort;
            const int x = static_cast<int>(cell) % width, y = static_cast<int>(cell) / width;
            const auto step = [&](int dx, int dy, std::uint32_t length) {
                const Cell next = static_cast<Cell>(static_cast<int>(cell) + dy * width + dx);
                if (grid.IsFreeCell(next))
                    Reach(next, cell, cost + length, goal.GetLeastWay(x + dx, y + dy));
            };
            const bool right = grid.IsFreeCell(cell + 1), left = grid.IsFreeCell(cell - 1);
            for (const int dy : {-1, 1})
            {
                if (!grid.IsFreeCell(static_cast<Cell>(static_cast<int>(cell) + dy * width)))
                    continue;
                step(0, dy, Straight);
                if (right)
                    step(1, dy, Diagonal);
                if (left)
                    step(-1, dy, Diagonal);
            }
            if (right)
                step(1, 0, Straight);
            if (left)
                step(-1, 0, Straight);
        }
    }
    _turns.clear();
    return _turns;
}

void PathSearch::Reach(Cell cell, Cell from, std::uint32_t cost, std::uint32_t left)
{
    Node& node = _nodes[cell];
    if (node.search == _search && node.cost <= cost)
        return;
    node = {_search, cost, from};
    _open[(cost + left) % _open.size()].push_back({cell, cost});
    ++_openCount;
}

void PathSearch::TraceBack(Cell from, Cell to)
{
    _turns.assign(1, to);
    for (Cell cell = to; cell != from;)
    {
        const Cell next = _nodes[cell].from;
        if (next == from || next - _nodes[next].from != cell - next)
            _turns.push_back(next);
        cell = next;
    }
    std::reverse(_turns.begin(), _turns.end());
}
