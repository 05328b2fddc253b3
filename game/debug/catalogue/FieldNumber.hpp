// The whole number that a tester wrote into a field.
#pragma once

#include <charconv>
#include <cstdint>
#include <optional>
#include <string_view>

inline std::optional<std::int64_t> ReadFieldNumber(std::string_view text)
{
    std::int64_t number = 0;
    const char* const end = text.data() + text.size();
    const auto read = std::from_chars(text.data(), end, number);
    return !text.empty() && read.ec == std::errc() && read.ptr == end ? std::optional(number) : std::nullopt;
}
