// What is wrong with a file of content: each fault with its line and key, for the checker, the log and the designer.
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct Problem
{
    bool isError = true; // false for what is only ignored, such as an unknown key
    std::string file;
    int line = 0; // from 1; 0 if the whole file is meant
    std::string path;
    std::string text;

    // "cows.json:12: Rewards[2].Amount: must be at least 0"
    std::string ToText() const;
    bool operator==(const Problem&) const = default;
};

// The faults of one file, and of those it took in.
class Problems
{
public:
    explicit Problems(std::string file = "") : _file(std::move(file)) {}

    void Add(bool isError, int line, std::string path, std::string text);
    // About the file as a whole.
    void Fail(std::string text) { Add(true, 0, "", std::move(text)); }
    // What is known already is not said again: a template is read with each that contains it.
    void Take(Problems&& others);

    const std::string& GetFile() const { return _file; }
    bool HasErrors() const;
    bool IsEmpty() const { return _list.empty(); }
    auto begin() const { return _list.begin(); }
    auto end() const { return _list.end(); }
    // One line for each.
    std::string ToText() const;
    // As warnings: the running game carries on.
    void Log() const;

private:
    std::string _file;
    std::vector<Problem> _list;
};
