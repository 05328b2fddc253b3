#include "engine/base/Clocks.hpp"

#include <chrono>
#include <ctime>

namespace
{
const DateTime Start1970 = DateTime::From(1970, 1, 1);
} // namespace

double SystemTime::GetSeconds() const
{
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

DateTime SystemTime::GetUtc() const
{
    const auto since1970 = std::chrono::system_clock::now().time_since_epoch();
    return Start1970 + TimeSpan{std::chrono::duration_cast<std::chrono::nanoseconds>(since1970).count() / 100};
}

TimeSpan SystemTime::GetLocalOffset(const DateTime& utc) const
{
    const std::time_t seconds = (utc - Start1970).ticks / TimeSpan::TicksPerSecond;
    std::tm local{};
    localtime_r(&seconds, &local);
    return {local.tm_gmtoff * TimeSpan::TicksPerSecond};
}

Clocks::Clocks(const TimeSource& source, double longestFrame)
    : _source(source), _longestFrame(longestFrame), _start(source.GetSeconds())
{}

void Clocks::NextFrame()
{
    const double now = _source.GetSeconds() - _start;
    const double real = std::max(now - Get(Clock::Real), 0.0);
    const double frame = std::min(real, _longestFrame);
    const double passed[] = {frame * _timeScale, frame, real};
    for (std::size_t i = 0; i < std::size(passed); ++i)
    {
        _seconds[i] += passed[i];
        _deltas[i] = static_cast<float>(passed[i]);
    }
    ++_frame;
}

DateTime Clocks::ToLocal(const DateTime& utc) const
{
    return (utc + _source.GetLocalOffset(utc)).WithKind(DateTimeKind::Local);
}

// The offset depends on the moment in UTC, which is what is asked for: the first guess is at most a change of clocks
// off.
DateTime Clocks::ToUtc(const DateTime& local) const
{
    const DateTime guess = local - _source.GetLocalOffset(local);
    return (local - _source.GetLocalOffset(guess)).WithKind(DateTimeKind::Utc);
}
