// The words of a command, taken one after another. Names may have blanks in them: they are what is left.
#pragma once

#include "engine/base/Geometry.hpp"
#include "engine/base/Text.hpp"

#include <stdexcept>

// What was wrong with a command, or why it could not be done.
class CommandFailed : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

class CommandWords
{
public:
    explicit CommandWords(std::string_view line) : _words(Text::Split(Text::Trim(line), ' ')) {}

    std::string Next(const char* what)
    {
        if (_next >= _words.size())
            throw CommandFailed(std::string("say ") + what + ", too");
        return std::string(_words[_next++]);
    }
    double Number(const char* what)
    {
        const std::string word = Next(what);
        const auto number = Text::ToNumber(word);
        if (!number)
            throw CommandFailed("\"" + word + "\" is no number for " + what);
        return *number;
    }
    Vector2 Place()
    {
        const double x = Number("x"), y = Number("y");
        return {static_cast<float>(x), static_cast<float>(y)};
    }
    // All up to the last `kept` words.
    std::string Rest(const char* what, std::size_t kept = 0)
    {
        std::string rest;
        while (_next + kept < _words.size())
            rest += (rest.empty() ? "" : " ") + std::string(_words[_next++]);
        if (rest.empty())
            throw CommandFailed(std::string("say ") + what + ", too");
        return rest;
    }
    bool IsEmpty() const { return _next >= _words.size(); }
    // Two numbers come next.
    bool IsPlace() const { return IsNumber(0) && IsNumber(1); }

private:
    bool IsNumber(std::size_t ahead) const
    {
        return _next + ahead < _words.size() && Text::ToNumber(_words[_next + ahead]).has_value();
    }

    std::vector<std::string_view> _words;
    std::size_t _next = 0;
};
