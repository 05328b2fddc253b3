#include "game/core/format/NumberFormatter.hpp"

#include "game/core/localization/Localization.hpp"

#include <charconv>

std::string FormatNumber(const Localization& texts, float number)
{
    char digits[64];
    std::string text(digits, std::to_chars(digits, digits + sizeof digits, number, std::chars_format::fixed).ptr);
    const std::size_t point = text.find('.');
    if (point != std::string::npos && texts.Has("DECIMAL_MARK"))
        text.replace(point, 1, texts.Get("DECIMAL_MARK"));
    return text;
}
