#include "engine/base/Log.hpp"

#include <cstdio>
#include <mutex>
#include <utility>

namespace
{
// Messages may come from any thread.
std::mutex mutex;
Log::Sink currentSink;
LogLevel leastLevel = LogLevel::Info;
constexpr const char* LevelNames[] = {"info", "warning", "error"};
} // namespace

void Log::Write(LogLevel level, std::string_view message)
{
    const std::lock_guard lock(mutex);
    if (level < leastLevel)
        return;
    if (currentSink)
        currentSink(level, message);
    else
        std::fprintf(stderr, "%s: %.*s\n", LevelNames[static_cast<int>(level)], static_cast<int>(message.size()),
                     message.data());
}

Log::Sink Log::SetSink(Sink sink)
{
    const std::lock_guard lock(mutex);
    return std::exchange(currentSink, std::move(sink));
}

void Log::SetLeastLevel(LogLevel level)
{
    const std::lock_guard lock(mutex);
    leastLevel = level;
}
