// One corner of anything that is drawn. Sprites, glyphs and polygons share this format and one shader, so that a whole
// screen goes out in a few draw calls.
#pragma once

#include "engine/base/Geometry.hpp"

#include <bit>
#include <cstdint>

// A colour in four bytes, not multiplied with its opacity.
struct ByteColour
{
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    constexpr ByteColour() = default;
    constexpr ByteColour(std::uint8_t red, std::uint8_t green, std::uint8_t blue, std::uint8_t opacity = 255)
        : r(red), g(green), b(blue), a(opacity)
    {}
    // In one piece, since it is mostly read as one right away: a processor waits for what was written byte by byte.
    ByteColour(const Colour& c)
        : ByteColour(std::bit_cast<ByteColour>(std::uint32_t{ToByte(c.r)} | std::uint32_t{ToByte(c.g)} << 8 |
                                               std::uint32_t{ToByte(c.b)} << 16 | std::uint32_t{ToByte(c.a)} << 24))
    {}

    // From 0..1 to 0..255; halves go to the even neighbour.
    static std::uint8_t ToByte(float part)
    {
        return static_cast<std::uint8_t>(std::lrint(std::max(0.0f, std::min(1.0f, part)) * 255));
    }
    constexpr bool operator==(const ByteColour&) const = default;
};

// A place on a texture, in 65536ths of its width and height; (0, 0) is the top left of the picture.
struct TexturePoint
{
    std::uint16_t u = 0, v = 0;

    static TexturePoint From(Vector2 part)
    {
        const Vector2 scaled = glm::clamp(part * 65536.0f + 0.5f, Vector2(0), Vector2(65535));
        return {static_cast<std::uint16_t>(scaled.x), static_cast<std::uint16_t>(scaled.y)};
    }
    constexpr bool operator==(const TexturePoint&) const = default;
};

struct Vertex
{
    Vector2 at{0}; // in the units of its list, y up
    TexturePoint texture{};

    // Multiplies the picture; glyphs and polygons, being white, take it as their own.
    ByteColour colour{};
    // Red, green and blue are added wherever the picture covers (a hit flash). `a` takes the picture's own colours
    // away, up to 255 for grey; `colour` then tints the grey.
    ByteColour effect{0, 0, 0, 0};

    std::uint8_t page = 0;
    // Glyphs are distance fields: their outline runs where the field has this value. 0 for ordinary pictures.
    std::uint8_t edge = 0;
    // The distance, in the list's units, over which the field goes from 0 to 255; made by ToHalf.
    std::uint16_t fieldReach = 0;
};
static_assert(sizeof(Vertex) == 24);

// A positive number in sixteen bits, exact to three digits: from 0.0001 to 65,000.
inline std::uint16_t ToHalf(float value)
{
    const auto bits = std::bit_cast<std::uint32_t>(std::clamp(value, 6.2e-5f, 65000.0f));
    return static_cast<std::uint16_t>((bits - (112u << 23) + (1u << 12)) >> 13);
}
