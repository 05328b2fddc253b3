// The calendar for services that count days and cooldowns, behind an interface so that a test sets the date and the
// cheats move it.
#pragma once

#include "engine/base/Clocks.hpp"
#include "engine/base/Needed.hpp"

class ITimeProviderService
{
public:
    virtual ~ITimeProviderService() = default;
    virtual DateTime GetCurrentDateTime() const = 0; // local
    virtual DateTime GetCurrentDateTimeUtc() const = 0;
    // The start of the next local day.
    virtual DateTime GetLastTimeToday() const = 0;

    // The saved end of a rest that takes so many seconds, but no later than if it began now: a later end was saved
    // while the calendar was ahead.
    DateTime ShortenRest(const DateTime& endUtc, double seconds) const
    {
        return std::min(endUtc, GetCurrentDateTimeUtc().AddSeconds(seconds));
    }
};

class TimeProviderService : public ITimeProviderService
{
public:
    DateTime GetCurrentDateTime() const override { return _clocks->ToLocal(GetCurrentDateTimeUtc()); }
    DateTime GetCurrentDateTimeUtc() const override { return _clocks->GetUtc() + _offset; }
    DateTime GetLastTimeToday() const override { return GetCurrentDateTime().GetDate() + TimeSpan::FromDays(1); }

    // Zero but for cheats.
    TimeSpan GetTimeOffset() const { return _offset; }
    void SetTimeOffset(TimeSpan offset) { _offset = offset; }

private:
    Needed<const Clocks> _clocks;
    TimeSpan _offset;
};
