// A sprite's picture on the atlas pages, and the quads made of it.
//
//     PutSprite(list.AddQuads(1), sprite.Show(pixelsPerUnit), object.GetAffine());
#pragma once

#include "engine/render/DrawList.hpp"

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
    const Vector2 corner = place * image.box.min;
    const Vector2 right = place.x * image.box.GetWidth(), up = place.y * image.box.GetHeight();
    const auto [left, top] = image.topLeft;
    const auto [farRight, bottom] = image.bottomRight;
    quad[0] = {corner, {left, bottom}, colour, effect, image.page};
    quad[1] = {corner + up, {left, top}, colour, effect, image.page};
    quad[2] = {corner + up + right, {farRight, top}, colour, effect, image.page};
    quad[3] = {corner + right, {farRight, bottom}, colour, effect, image.page};
}

// A frame stretched to fill a box. Its rims keep their width, `scale` of the list's units for one world unit.
void AddFrame(DrawList& list, class Sprite& sprite, const Rect& box, float scale, float pixelsPerListUnit,
              ByteColour colour = {}, ByteColour effect = {0, 0, 0, 0});
