// The engine's log: one line for each message, to standard error and to whoever listens (tests, the debug screen).
// A message speaks to the person who meets it: what happened, to which thing, what to do.
#pragma once

#include <functional>
#include <sstream>
#include <string>
#include <string_view>
#include <utility>

enum class LogLevel
{
    Info,
    Warning,
    Error
};

namespace Log
{
void Write(LogLevel level, std::string_view message);

// Sees every message from now on, in place of standard error; an empty sink gives it back. Returns the one before.
using Sink = std::function<void(LogLevel, std::string_view)>;
Sink SetSink(Sink sink);

// The last few thousand letters of all that was written, in two pieces that follow each other. For reports.
std::pair<std::string_view, std::string_view> GetLastLines() noexcept;

// Messages below this level are dropped.
void SetLeastLevel(LogLevel level);

// Puts each argument in the place of the next "{}".
template <class... Arguments>
std::string Format(std::string_view pattern, const Arguments&... arguments)
{
    std::ostringstream out;
    [[maybe_unused]] auto put = [&](const auto& argument) {
        const auto place = pattern.find("{}");
        out << pattern.substr(0, place);
        pattern = place == std::string_view::npos ? std::string_view() : pattern.substr(place + 2);
        out << argument;
    };
    (put(arguments), ...);
    out << pattern;
    return out.str();
}

template <class... Arguments>
void Info(std::string_view pattern, const Arguments&... arguments)
{
    Write(LogLevel::Info, Format(pattern, arguments...));
}
template <class... Arguments>
void Warning(std::string_view pattern, const Arguments&... arguments)
{
    Write(LogLevel::Warning, Format(pattern, arguments...));
}
template <class... Arguments>
void Error(std::string_view pattern, const Arguments&... arguments)
{
    Write(LogLevel::Error, Format(pattern, arguments...));
}
} // namespace Log
