// A moment of the calendar and the clock, from year 1 to 9999, in steps of 100 nanoseconds, and a length of time. The
// default moment, the start of year 1, stands for "never yet". What time it is now say the Clocks.
#pragma once

#include "engine/base/Fields.hpp"

#include <array>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

struct TimeSpan
{
    static constexpr std::int64_t TicksPerSecond = 10'000'000;
    std::int64_t ticks = 0;

    // Of a length that no TimeSpan holds, the longest.
    static TimeSpan FromSeconds(double seconds);
    static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
    static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
    static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }
    constexpr double GetSeconds() const { return static_cast<double>(ticks) / TicksPerSecond; }

    constexpr TimeSpan operator-() const { return {-ticks}; }
    constexpr auto operator<=>(const TimeSpan&) const = default;
};

enum class DateTimeKind : std::uint8_t
{
    Unspecified,
    Utc,
    Local
};

class DateTime
{
public:
    constexpr DateTime() = default;
    static constexpr DateTime FromTicks(std::int64_t ticks, DateTimeKind kind) { return DateTime(ticks, kind); }
    // Months and days count from 1. Numbers beyond their range carry on: 24 hours are the next day.
    static DateTime From(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
                         DateTimeKind kind = DateTimeKind::Utc);

    constexpr std::int64_t GetTicks() const { return _ticks; }
    constexpr DateTimeKind GetKind() const { return _kind; }
    constexpr DateTime WithKind(DateTimeKind kind) const { return DateTime(_ticks, kind); }

    struct Parts
    {
        int year, month, day, hour, minute, second;
    };
    Parts GetParts() const;
    // Midnight before it.
    constexpr DateTime GetDate() const { return Truncated({TicksPerDay}); }
    // Cut down to whole steps, counted from the start of year 1: to the second, to the hour.
    constexpr DateTime Truncated(TimeSpan step) const { return DateTime(_ticks - _ticks % step.ticks, _kind); }

    // Stop at the ends of the calendar.
    DateTime operator+(TimeSpan span) const;
    DateTime operator-(TimeSpan span) const { return *this + -span; }
    constexpr TimeSpan operator-(const DateTime& other) const { return {_ticks - other._ticks}; }
    DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }

    // The kind is not looked at: compare like with like.
    constexpr auto operator<=>(const DateTime& other) const { return _ticks <=> other._ticks; }
    constexpr bool operator==(const DateTime& other) const { return _ticks == other._ticks; }

    // "2024-02-29T08:30:00.5Z". Only UTC is marked, and only a fraction that is not zero is written.
    std::string ToText() const;
    using Letters = std::array<char, 64>;
    std::string_view ToText(Letters& letters) const; // written there
    // With an offset such as +02:00 it becomes UTC.
    static std::optional<DateTime> Parse(std::string_view text);

private:
    static constexpr std::int64_t TicksPerDay = 86400 * TimeSpan::TicksPerSecond;
    constexpr DateTime(std::int64_t ticks, DateTimeKind kind) : _ticks(ticks), _kind(kind) {}

    std::int64_t _ticks = 0;
    DateTimeKind _kind = DateTimeKind::Unspecified;
};

template <>
struct CustomValue<DateTime>
{
    static void Read(DateTime& value, const JsonValue& json, JsonReader& reader);
    static void Write(const DateTime& value, JsonWriter& writer);
};
