// Finds the shortest way between two free cells that are connected. Keeps its memory between searches.
#pragma once

#include "engine/paths/PathGrid.hpp"

class PathSearch
{
public:
    using Cell = PathGrid::Cell;

    // The cells where the way turns, with both ends. It goes to the eight neighbours, never between two blocked
    // corners.
    const std::vector<Cell>& Find(const PathGrid& grid, Cell from, Cell to);
    // How many cells the last search looked at: what it cost.
    std::size_t GetEffort() const { return _effort; }

private:
    struct Node
    {
        std::uint32_t search = 0; // the one that its other values belong to
        std::uint32_t cost = 0;
        Cell from = 0;
    };
    struct Open
    {
        Cell cell;
        std::uint32_t cost;
    };

    void Reach(Cell cell, Cell from, std::uint32_t cost, std::uint32_t left);
    void TraceBack(Cell from, Cell to);

    std::vector<Node> _nodes;
    std::uint32_t _search = 0;
    std::size_t _effort = 0;
    // Cells to go on from, by the least length of a way through them. In a ring: a step adds little to that.
    std::array<std::vector<Open>, 64> _open;
    std::size_t _openCount = 0;
    std::vector<Cell> _turns;
};
