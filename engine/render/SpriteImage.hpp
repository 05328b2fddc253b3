// A sprite's picture on the atlas pages, and the quads made of it.
//
//     PutSprite(list.AddQuads(1), sprite.Show(pixelsPerUnit), object.GetAffine());
#pragma once

#include "engine/render/DrawList.hpp"

#include <cstring>

struct SpriteImage
{
    Rect box; // what it covers around the sprite's pivot, in world units; never smaller than the drawing
    TexturePoint topLeft, bottomRight;
    std::uint8_t page = 0;

    // Only this part of its box, from (0, 0) at the bottom left to (1, 1): half filled bars, clouds that draw in.
    SpriteImage Cut(const Rect& part) const;
};

// The quad of a sprite whose pivot stands at `place`. `effect` is as in Vertex.
inline void PutSprite(std::span<Vertex> quad, const SpriteImage& image, const Affine& place, ByteColour colour = {},
                      ByteColour effect = {0, 0, 0, 0})
{
    // Thousands of these are written in each frame: three whole words take a fraction of the time of ten parts.
    static_assert(std::endian::native == std::endian::little);
    const std::uint64_t paint = std::uint64_t{std::bit_cast<std::uint32_t>(colour)} << 32;
    const std::uint64_t rest = std::bit_cast<std::uint32_t>(effect) | std::uint64_t{image.page} << 32;
    const auto topLeft = std::bit_cast<std::uint32_t>(image.topLeft);
    const auto bottomRight = std::bit_cast<std::uint32_t>(image.bottomRight);
    constexpr std::uint32_t U = 0xFFFF, V = 0xFFFF0000;
    const auto put = [&](Vertex& vertex, Vector2 at, std::uint32_t texture) {
        const std::uint64_t words[] = {std::bit_cast<std::uint64_t>(at), texture | paint, rest};
        std::memcpy(static_cast<void*>(&vertex), words, sizeof vertex);
    };
    const Vector2 corner = place * image.box.min;
    const Vector2 right = place.x * image.box.GetWidth(), up = place.y * image.box.GetHeight();
    put(quad[0], corner, (topLeft & U) | (bottomRight & V));
    put(quad[1], corner + up, topLeft);
    put(quad[2], corner + up + right, (bottomRight & U) | (topLeft & V));
    put(quad[3], corner + right, bottomRight);
}

// A frame stretched to fill a box. Its rims keep their width, `scale` of the list's units for one world unit.
void AddFrame(DrawList& list, class Sprite& sprite, const Rect& box, float scale, float pixelsPerListUnit,
              ByteColour colour = {}, ByteColour effect = {0, 0, 0, 0});
