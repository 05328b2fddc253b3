#include "engine/base/Problems.hpp"

#include "engine/base/Log.hpp"

#include <algorithm>
#include <utility>

std::string Problem::ToText() const
{
    std::string said = file;
    if (line > 0)
        said += ":" + std::to_string(line);
    if (!said.empty())
        said += ": ";
    if (!path.empty())
        said += path + ": ";
    return said + text;
}

void Problems::Add(bool isError, int line, std::string path, std::string text)
{
    _list.push_back({isError, _file, line, std::move(path), std::move(text)});
}

void Problems::Take(Problems&& others)
{
    for (Problem& problem : std::exchange(others._list, {}))
        if (std::find(_list.begin(), _list.end(), problem) == _list.end())
            _list.push_back(std::move(problem));
}

bool Problems::HasErrors() const
{
    return std::any_of(_list.begin(), _list.end(), [](const Problem& problem) { return problem.isError; });
}

std::string Problems::ToText() const
{
    std::string lines;
    for (const Problem& problem : _list)
        (lines += problem.ToText()) += '\n';
    return lines;
}

void Problems::Log() const
{
    for (const Problem& problem : _list)
        Log::Warning("{}", problem.ToText());
}
