#include "engine/base/LogOnce.hpp"

#include <cstdio>
#include <mutex>
#include <set>
#include <utility>

namespace
{
// Messages may come from any thread.
std::mutex mutex;
Log::Sink currentSink;
std::set<std::string> saidOnce;
LogLevel leastLevel = LogLevel::Info;
constexpr const char* LevelNames[] = {"info", "warning", "error"};

// A ring, so that keeping a line costs no memory.
char lastLines[8192];
std::size_t written = 0;

void Keep(std::string_view text)
{
    for (const char letter : text)
        lastLines[written++ % sizeof lastLines] = letter;
}
} // namespace

std::pair<std::string_view, std::string_view> Log::GetLastLines() noexcept
{
    const std::size_t end = written % sizeof lastLines;
    const std::string_view newer(lastLines, end);
    if (written < sizeof lastLines)
        return {newer, {}};
    return {{lastLines + end, sizeof lastLines - end}, newer};
}

void Log::Write(LogLevel level, std::string_view message)
{
    const std::lock_guard lock(mutex);
    if (level < leastLevel)
        return;
    Keep(LevelNames[static_cast<int>(level)]);
    Keep(": ");
    Keep(message);
    Keep("\n");
    if (currentSink)
        currentSink(level, message);
    else
        std::fprintf(stderr, "%s: %.*s\n", LevelNames[static_cast<int>(level)], static_cast<int>(message.size()),
                     message.data());
}

Log::Sink Log::SetSink(Sink sink)
{
    const std::lock_guard lock(mutex);
    saidOnce.clear(); // the new one has heard nothing yet
    return std::exchange(currentSink, std::move(sink));
}

void Log::WriteOnce(LogLevel level, const std::string& message)
{
    {
        const std::lock_guard lock(mutex);
        if (!saidOnce.insert(message).second)
            return;
    }
    Write(level, message);
}

void Log::SetLeastLevel(LogLevel level)
{
    const std::lock_guard lock(mutex);
    leastLevel = level;
}
