// Places, boxes, turns and colours. The world's unit is the length of the hero's body; x goes right, y goes up. On the
// screen too: y up, (0, 0) at the bottom left.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include <glm/geometric.hpp>
#include <glm/vec2.hpp>

using Vector2 = glm::vec2;

constexpr float Pi = 3.14159265f;
constexpr float ToRadians(float degrees)
{
    return degrees * (Pi / 180.0f);
}
constexpr float ToDegrees(float radians)
{
    return radians * (180.0f / Pi);
}

// The same direction with length 1; a vector without length stays zero.
inline Vector2 Normalised(Vector2 v)
{
    const float length = glm::length(v);
    return length > 1e-6f ? v / length : Vector2(0);
}

// Turned counter-clockwise.
inline Vector2 Rotated(Vector2 v, float degrees)
{
    const float c = std::cos(ToRadians(degrees)), s = std::sin(ToRadians(degrees));
    return {v.x * c - v.y * s, v.x * s + v.y * c};
}

// The area between them; below zero if the second lies clockwise of the first.
constexpr float Cross(Vector2 a, Vector2 b)
{
    return a.x * b.y - a.y * b.x;
}

struct Rect
{
    Vector2 min{0};
    Vector2 max{0};

    static constexpr Rect FromSize(Vector2 corner, Vector2 size) { return {corner, corner + size}; }
    static constexpr Rect Around(Vector2 centre, Vector2 size) { return {centre - size * 0.5f, centre + size * 0.5f}; }

    constexpr Vector2 GetSize() const { return max - min; }
    constexpr Vector2 GetCentre() const { return (min + max) * 0.5f; }
    constexpr float GetWidth() const { return max.x - min.x; }
    constexpr float GetHeight() const { return max.y - min.y; }
    constexpr bool IsEmpty() const { return max.x <= min.x || max.y <= min.y; }
    constexpr bool Contains(Vector2 p) const { return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y; }
    constexpr bool Overlaps(const Rect& other) const
    {
        return min.x <= other.max.x && other.min.x <= max.x && min.y <= other.max.y && other.min.y <= max.y;
    }
    constexpr Rect Grown(float by) const { return {min - Vector2(by), max + Vector2(by)}; }
    // The smallest box around both, and what both share (perhaps empty).
    constexpr Rect Joined(const Rect& o) const
    {
        return {{std::min(min.x, o.min.x), std::min(min.y, o.min.y)},
                {std::max(max.x, o.max.x), std::max(max.y, o.max.y)}};
    }
    constexpr Rect Shared(const Rect& o) const
    {
        return {{std::max(min.x, o.min.x), std::max(min.y, o.min.y)},
                {std::min(max.x, o.max.x), std::min(max.y, o.max.y)}};
    }
    constexpr bool operator==(const Rect&) const = default;
};

// Moves, turns and stretches: p becomes x * p.x + y * p.y + at.
struct Affine
{
    Vector2 x{1, 0};
    Vector2 y{0, 1};
    Vector2 at{0, 0};

    static Affine From(Vector2 position, float degrees, Vector2 scale)
    {
        if (degrees == 0) // as most things stand
            return {{scale.x, 0}, {0, scale.y}, position};
        const float c = std::cos(ToRadians(degrees)), s = std::sin(ToRadians(degrees));
        return {Vector2(c, s) * scale.x, Vector2(-s, c) * scale.y, position};
    }
    constexpr Vector2 Turn(Vector2 v) const { return x * v.x + y * v.y; }
    constexpr Vector2 operator*(Vector2 p) const { return Turn(p) + at; }
    constexpr Affine operator*(const Affine& inner) const { return {Turn(inner.x), Turn(inner.y), *this * inner.at}; }
    // How many times as long it makes what it stretches most.
    float FindStretch() const { return std::sqrt(std::max(glm::dot(x, x), glm::dot(y, y))); }
    // The smallest upright box around a box that it moves, turns and stretches.
    Rect Around(const Rect& box) const
    {
        const Vector2 centre = *this * box.GetCentre(), half = box.GetSize() * 0.5f;
        const Vector2 reach = glm::abs(x) * half.x + glm::abs(y) * half.y;
        return {centre - reach, centre + reach};
    }
    // What is squeezed flat has no way back: then everything lands on the origin.
    constexpr Affine Inverse() const
    {
        const float area = Cross(x, y);
        if (area == 0)
            return {{0, 0}, {0, 0}, {0, 0}};
        const Affine turned{Vector2(y.y, -x.y) / area, Vector2(-y.x, x.x) / area, {0, 0}};
        return {turned.x, turned.y, -turned.Turn(at)};
    }
    constexpr bool operator==(const Affine&) const = default;
};

// Red, green, blue and opacity from 0 to 1, not multiplied with each other.
struct Colour
{
    float r = 1, g = 1, b = 1, a = 1;

    // 0xRRGGBB, as art and designers write it.
    static constexpr Colour FromHex(std::uint32_t rgb, float opacity = 1)
    {
        return {static_cast<float>(rgb >> 16 & 255) / 255, static_cast<float>(rgb >> 8 & 255) / 255,
                static_cast<float>(rgb & 255) / 255, opacity};
    }
    constexpr Colour WithOpacity(float opacity) const { return {r, g, b, opacity}; }
    constexpr Colour operator*(const Colour& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr bool operator==(const Colour&) const = default;
};

// "#RRGGBB" or "#RRGGBBAA", with or without the #, or "red" and its like. Written without AA if it is opaque.
std::optional<Colour> ParseColour(std::string_view text);
std::string ToText(const Colour& colour);

constexpr float Mix(float a, float b, float t)
{
    return a + (b - a) * t;
}
inline Vector2 Mix(Vector2 a, Vector2 b, float t)
{
    return a + (b - a) * t;
}
constexpr Colour Mix(const Colour& a, const Colour& b, float t)
{
    return {Mix(a.r, b.r, t), Mix(a.g, b.g, t), Mix(a.b, b.b, t), Mix(a.a, b.a, t)};
}
