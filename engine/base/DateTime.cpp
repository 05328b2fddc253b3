#include "engine/base/DateTime.hpp"

#include "engine/base/JsonReader.hpp"
#include "engine/base/JsonWriter.hpp"
#include "engine/base/Rounding.hpp"

#include <chrono>
#include <cstdio>

namespace
{
constexpr std::int64_t DaysBefore1970 = 719162;
constexpr std::int64_t LastTick = 3'155'378'975'999'999'999; // of year 9999

// Takes digits from the front of a text.
class Digits
{
public:
    explicit Digits(std::string_view text) : _text(text) {}

    // A number of exactly so many digits, after the given letter.
    int Number(char before, std::size_t count)
    {
        if (before && !Skip(before))
            return 0;
        int number = 0;
        for (; count > 0; --count)
        {
            if (!StartsWithDigit())
                return _isGood = false;
            number = number * 10 + Next() - '0';
        }
        return number;
    }
    // What follows the point, in ticks. Further digits are dropped.
    std::int64_t Fraction()
    {
        std::int64_t ticks = 0;
        std::int64_t unit = TimeSpan::TicksPerSecond;
        for (; StartsWithDigit(); unit /= 10)
            ticks += (Next() - '0') * (unit / 10);
        return ticks;
    }
    bool Skip(char letter)
    {
        _isGood = _isGood && StartsWith(letter);
        if (_isGood)
            Next();
        return _isGood;
    }
    bool StartsWith(char letter) const { return !_text.empty() && _text.front() == letter; }
    bool IsDone() const { return _isGood && _text.empty(); }

private:
    bool StartsWithDigit() const { return !_text.empty() && _text.front() >= '0' && _text.front() <= '9'; }
    char Next()
    {
        const char letter = _text.front();
        _text.remove_prefix(1);
        return letter;
    }

    std::string_view _text;
    bool _isGood = true;
};
} // namespace

TimeSpan TimeSpan::FromSeconds(double seconds)
{
    return {ToInteger64(RoundHalfToEven(seconds * TicksPerSecond))};
}

DateTime DateTime::From(int year, int month, int day, int hour, int minute, int second, DateTimeKind kind)
{
    using namespace std::chrono;
    const auto firstOfMonth =
        sys_days(year_month(std::chrono::year(year), std::chrono::month(1)) / 1 + months(month - 1));
    const std::int64_t days = firstOfMonth.time_since_epoch().count() + day - 1 + DaysBefore1970;
    const std::int64_t seconds = ((days * 24 + hour) * 60 + minute) * 60 + second;
    return DateTime(0, kind) + TimeSpan{seconds * TimeSpan::TicksPerSecond};
}

DateTime::Parts DateTime::GetParts() const
{
    using namespace std::chrono;
    const year_month_day date(sys_days(days(_ticks / TicksPerDay - DaysBefore1970)));
    const auto seconds = static_cast<int>(_ticks % TicksPerDay / TimeSpan::TicksPerSecond);
    return {static_cast<int>(date.year()),
            static_cast<int>(static_cast<unsigned>(date.month())),
            static_cast<int>(static_cast<unsigned>(date.day())),
            seconds / 3600,
            seconds / 60 % 60,
            seconds % 60};
}

DateTime DateTime::operator+(TimeSpan span) const
{
    return DateTime(std::clamp(SaturatingAdd(_ticks, span.ticks), std::int64_t(0), LastTick), _kind);
}

std::string DateTime::ToText() const
{
    Letters letters;
    return std::string(ToText(letters));
}

std::string_view DateTime::ToText(Letters& letters) const
{
    const Parts parts = GetParts();
    char* const text = letters.data();
    int length = std::snprintf(text, letters.size(), "%04d-%02d-%02dT%02d:%02d:%02d", parts.year, parts.month,
                               parts.day, parts.hour, parts.minute, parts.second);
    if (const auto fraction = static_cast<long long>(_ticks % TimeSpan::TicksPerSecond))
    {
        length += std::snprintf(text + length, letters.size() - static_cast<std::size_t>(length), ".%07lld", fraction);
        while (text[length - 1] == '0')
            --length;
    }
    if (_kind == DateTimeKind::Utc)
        text[length++] = 'Z';
    return {text, static_cast<std::size_t>(length)};
}

std::optional<DateTime> DateTime::Parse(std::string_view text)
{
    Digits digits(text);
    const int year = digits.Number(0, 4), month = digits.Number('-', 2), day = digits.Number('-', 2);
    const int hour = digits.Number('T', 2), minute = digits.Number(':', 2), second = digits.Number(':', 2);
    const std::int64_t fraction = digits.StartsWith('.') && digits.Skip('.') ? digits.Fraction() : 0;

    DateTimeKind kind = DateTimeKind::Unspecified;
    int offset = 0; // in minutes
    if (digits.StartsWith('Z'))
    {
        digits.Skip('Z');
        kind = DateTimeKind::Utc;
    }
    else if (digits.StartsWith('+') || digits.StartsWith('-'))
    {
        const char sign = digits.StartsWith('+') ? '+' : '-';
        const int hours = digits.Number(sign, 2);
        offset = (hours * 60 + digits.Number(':', 2)) * (sign == '+' ? 1 : -1);
        kind = DateTimeKind::Utc;
    }

    const std::chrono::year_month_day date(std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                                           std::chrono::day(static_cast<unsigned>(day)));
    if (!digits.IsDone() || year < 1 || !date.ok() || hour > 23 || minute > 59 || second > 59)
        return std::nullopt;
    return From(year, month, day, hour, minute, second, kind) + TimeSpan{fraction} - TimeSpan::FromMinutes(offset);
}

void CustomValue<DateTime>::Read(DateTime& value, const JsonValue& json, JsonReader& reader)
{
    if (const auto moment = DateTime::Parse(json.GetText()))
        value = *moment;
    else
        reader.Fail(json, "must be a moment such as \"2024-02-29T08:30:00Z\"");
}

void CustomValue<DateTime>::Write(const DateTime& value, JsonWriter& writer)
{
    DateTime::Letters letters;
    writer.Text(value.ToText(letters));
}
