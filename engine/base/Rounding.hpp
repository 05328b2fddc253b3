// The ways in which prices, rewards and distances become whole numbers, and sums that stop at the ends of 64 bits. The
// same on every machine. A number that is none becomes 0.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>

// 0.5 and 2.5 become 0 and 2; 1.5 becomes 2.
inline double RoundHalfToEven(double value)
{
    const double below = std::floor(value);
    const double rest = value - below;
    const bool isUp = rest > 0.5 || (rest == 0.5 && std::fmod(below, 2.0) != 0);
    return isUp ? below + 1 : below;
}
// -1.5 becomes -2.
inline double RoundDown(double value)
{
    return std::floor(value);
}
// -1.5 becomes -1.
inline double Truncate(double value)
{
    return std::trunc(value);
}

// Without its fraction, and stopped at the ends.
constexpr std::int64_t ToInteger64(double value)
{
    constexpr double Limit = 9223372036854775808.0;
    if (value != value)
        return 0;
    if (value >= Limit)
        return std::numeric_limits<std::int64_t>::max();
    return value < -Limit ? std::numeric_limits<std::int64_t>::min() : static_cast<std::int64_t>(value);
}
constexpr std::int32_t ToInteger32(double value)
{
    if (value != value)
        return 0;
    if (value >= std::numeric_limits<std::int32_t>::max())
        return std::numeric_limits<std::int32_t>::max();
    if (value <= std::numeric_limits<std::int32_t>::min())
        return std::numeric_limits<std::int32_t>::min();
    return static_cast<std::int32_t>(value);
}

// Stopped at the ends.
constexpr std::int32_t SaturateToInt(std::int64_t value)
{
    return static_cast<std::int32_t>(std::clamp<std::int64_t>(value, std::numeric_limits<std::int32_t>::min(),
                                                              std::numeric_limits<std::int32_t>::max()));
}

constexpr std::int64_t SaturatingAdd(std::int64_t a, std::int64_t b)
{
    std::int64_t sum = 0;
    if (!__builtin_add_overflow(a, b, &sum))
        return sum;
    return a < 0 ? std::numeric_limits<std::int64_t>::min() : std::numeric_limits<std::int64_t>::max();
}
constexpr std::int64_t SaturatingMultiply(std::int64_t a, std::int64_t b)
{
    std::int64_t product = 0;
    if (!__builtin_mul_overflow(a, b, &product))
        return product;
    return (a < 0) != (b < 0) ? std::numeric_limits<std::int64_t>::min() : std::numeric_limits<std::int64_t>::max();
}
