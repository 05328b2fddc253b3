#include "engine/paths/PathFinder.hpp"

namespace
{
// About a third of a millisecond on an ordinary PC.
constexpr std::size_t CellsAFrame = 30000;
} // namespace

float Path::GetLength() const
{
    float length = 0;
    for (std::size_t i = 1; i < points.size(); ++i)
        length += glm::length(points[i] - points[i - 1]);
    return length;
}

PathTicket PathFinder::Find(const Owner& owner, Vector2 from, Vector2 to, Answer answer)
{
    _questions.push_back({++_lastTicket, owner.GetLife(), from, to, std::move(answer)});
    return _lastTicket;
}

std::deque<PathFinder::Question>::const_iterator PathFinder::FindQuestion(PathTicket ticket) const
{
    const auto found = std::lower_bound(_questions.begin(), _questions.end(), ticket,
                                        [](const Question& question, PathTicket t) { return question.ticket < t; });
    return found != _questions.end() && found->ticket == ticket ? found : _questions.end();
}

void PathFinder::Cancel(PathTicket ticket)
{
    if (const auto found = FindQuestion(ticket); found != _questions.end())
        _questions.erase(found);
}

bool PathFinder::IsWaiting(PathTicket ticket) const
{
    return FindQuestion(ticket) != _questions.end();
}

Path PathFinder::FindNow(Vector2 from, Vector2 to)
{
    Path path;
    const PathGrid::Cell start = _grid.FindFree(from);
    if (start == PathGrid::NoCell)
        return path;
    const PathGrid::Cell end = _grid.FindReachable(to, start);
    const Vector2 goal = end == _grid.CellAt(to) ? to : _grid.GetMiddle(end);
    const auto& turns = _search.Find(_grid, start, end);
    path.points.push_back(from);
    if (start != _grid.CellAt(from)) // he was pushed against something: first he steps off it
        path.points.push_back(_grid.GetMiddle(start));
    // Leaves out the turns that one can walk past.
    for (std::size_t i = 1; i + 1 < turns.size(); ++i)
        if (!_grid.IsClear(path.points.back(), i + 2 == turns.size() ? goal : _grid.GetMiddle(turns[i + 1])))
            path.points.push_back(_grid.GetMiddle(turns[i]));
    path.points.push_back(goal);
    return path;
}

void PathFinder::Tick()
{
    const PathTicket last = _lastTicket; // what is asked by an answer waits for the next frame
    for (std::size_t cells = 0; !_questions.empty() && _questions.front().ticket <= last && cells < CellsAFrame;)
    {
        const Question question = std::move(_questions.front());
        _questions.pop_front();
        if (question.owner.expired())
            continue;
        Path path = FindNow(question.from, question.to);
        cells += _search.GetEffort();
        question.answer(std::move(path));
    }
}
