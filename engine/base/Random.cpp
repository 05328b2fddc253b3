#include "engine/base/Random.hpp"

Vector2 IRandom::InUnitCircle()
{
    const Vector2 direction = OnUnitCircle();
    return direction * std::sqrt(Unit()); // as many points near the rim as its length asks for
}

Vector2 IRandom::OnUnitCircle()
{
    const float angle = Unit() * (2 * Pi);
    return {std::cos(angle), std::sin(angle)};
}

Vector2 IRandom::In(const Rect& rect)
{
    const float x = Number(rect.min.x, rect.max.x);
    return {x, Number(rect.min.y, rect.max.y)};
}

// SplitMix: small, quick, and good for any seed.
void Random::SetSeed(std::uint64_t seed)
{
    _state = seed;
}

std::uint64_t Random::Next()
{
    std::uint64_t mixed = _state += 0x9E3779B97F4A7C15ull;
    mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9ull;
    mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EBull;
    return mixed ^ (mixed >> 31);
}

float Random::Unit()
{
    constexpr std::uint64_t Most = (1 << 24) - 1; // all of them are floats
    return static_cast<float>(Next() >> 40) / static_cast<float>(Most);
}

std::int64_t Random::Integer(std::int64_t least, std::int64_t end)
{
    if (end <= least)
        return least;
    const std::uint64_t count = static_cast<std::uint64_t>(end) - static_cast<std::uint64_t>(least);
    const std::uint64_t uneven = (0 - count) % count; // what would make the low numbers likelier
    std::uint64_t drawn = Next();
    while (drawn < uneven)
        drawn = Next();
    return static_cast<std::int64_t>(static_cast<std::uint64_t>(least) + drawn % count);
}
