// Answers "how do I walk there?" for everyone in the level: in the order of asking, some each frame.
//
//     _ticket = paths.Find(*this, here, there, [this](Path path) { … });
//
// The answer comes in a later frame, on the main thread; never if its owner has ended or the ticket was cancelled.
#pragma once

#include "engine/base/Owner.hpp"
#include "engine/paths/PathSearch.hpp"

#include <deque>
#include <functional>

struct Path
{
    // From the start to the end, straight between each two. Empty if there is no way at all; if there is none to the
    // place that was asked for, it ends at the nearest one can reach.
    std::vector<Vector2> points;

    bool IsFound() const { return !points.empty(); }
    float GetLength() const;
};

// Zero is no question.
using PathTicket = std::uint64_t;

class PathFinder
{
public:
    using Answer = std::function<void(Path path)>;

    // The level's own. Questions that still wait are answered with the new one.
    void SetGrid(PathGrid grid) { _grid = std::move(grid); }
    PathGrid& GetGrid() { return _grid; }
    const PathGrid& GetGrid() const { return _grid; }

    PathTicket Find(const Owner& owner, Vector2 from, Vector2 to, Answer answer);
    void Cancel(PathTicket ticket);
    bool IsWaiting(PathTicket ticket) const;
    // The answer at once, for rare questions.
    Path FindNow(Vector2 from, Vector2 to);

    // Once a frame. Answers until it has looked at enough cells.
    void Tick();

private:
    struct Question
    {
        PathTicket ticket;
        LifeRef owner;
        Vector2 from, to;
        Answer answer;
    };

    std::deque<Question>::const_iterator FindQuestion(PathTicket ticket) const;

    PathGrid _grid;
    PathSearch _search;
    std::deque<Question> _questions; // by ticket
    PathTicket _lastTicket = 0;
};
