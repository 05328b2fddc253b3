#include "game/core/format/TimeFormatter.hpp"

#include "engine/base/Rounding.hpp"
#include "game/core/localization/Localization.hpp"

std::string FormatTime(const Localization& texts, double seconds, TimeFormat format, const TimeFormatStyle& style)
{
    // To the millisecond first, so that 8.9999 seconds are 9 and not 8.
    const std::int64_t total = ToInteger64(RoundHalfToEven(seconds * 1000)) / 1000;
    const struct
    {
        std::int64_t length;
        std::int64_t count;
        const char* suffix;
        const char* longSuffix;
    } Parts[] = {
        {86400, total / 86400, "TIME_DAY", "TIME_DAY_LONG"},
        {3600, total / 3600 % 24, "TIME_HOUR", "TIME_HOUR_LONG"},
        {60, total / 60 % 60, "TIME_MINUTE", "TIME_MINUTE_LONG"},
        {1, total % 60, "TIME_SECOND", "TIME_SECOND_LONG"},
    };

    std::string text;
    int shown = 0;
    for (const auto& part : Parts)
    {
        const bool isSeconds = part.length == 1;
        const bool isCounted = format == TimeFormat::Countdown && (isSeconds || total >= part.length);
        if (shown >= style.maxParts || (part.count <= 0 && !isCounted))
            continue;
        text += std::to_string(part.count);
        if (style.hasLongSuffixes)
            text += ' ';
        text += texts.Get(style.hasLongSuffixes ? part.longSuffix : part.suffix);
        if (style.hasSpaces && !isSeconds)
            text += ' ';
        ++shown;
    }
    return text;
}
