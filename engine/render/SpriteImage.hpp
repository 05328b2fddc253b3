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
    // Thousands of these are written in each frame: whole words take a third of the time of their parts.
    static_assert(std::endian::native == std::endian::little);
    const auto paint = std::bit_cast<std::uint32_t>(colour), added = std::bit_cast<std::uint32_t>(effect);
    const auto topLeft = std::bit_cast<std::uint32_t>(image.topLeft);
    const auto bottomRight = std::bit_cast<std::uint32_t>(image.bottomRight);
    constexpr std::uint32_t U = 0xFFFF, V = 0xFFFF0000;
    const auto put = [&](Vertex& vertex, Vector2 at, std::uint32_t texture) {
        vertex.at = at;
        std::memcpy(static_cast<void*>(&vertex.texture), &texture, sizeof texture);
        std::memcpy(static_cast<void*>(&vertex.colour), &paint, sizeof paint);
        std::memcpy(static_cast<void*>(&vertex.effect), &added, sizeof added);
        vertex.page = image.page;
        vertex.edge = 0;
        vertex.fieldReach = 0;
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
