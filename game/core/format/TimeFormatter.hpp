// Lengths of time as the screens show them: "1d1h1m", "59s".
#pragma once

#include <string>

class Localization;

enum class TimeFormat
{
    Countdown, // a running timer: what follows the largest part is shown too, with 0 where it is 0
    Static     // a fixed length: parts of 0 are left out
};

struct TimeFormatStyle
{
    bool hasLongSuffixes = false; // "min" in place of "m"
    bool hasSpaces = false;       // behind each part but the seconds
    int maxParts = 3;
};

std::string FormatTime(const Localization& texts, double seconds, TimeFormat format, const TimeFormatStyle& style = {});
