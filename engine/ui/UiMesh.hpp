// The triangles of one graphic, in the space of its object.
#pragma once

#include "engine/render/SpriteImage.hpp"

class Sprite;

struct UiMesh
{
    std::vector<Vertex> vertices;
    // Three for each triangle. Without any, each four vertices are a quad: bottom left, top left, top right, bottom
    // right.
    std::vector<std::uint32_t> indices;

    // For those who fill it: the texture of what has none, and the pixels that one unit takes on the screen.
    TexturePoint white;
    float fineness = 1;
    // Filled ahead, it waits for no picture, but notes here whose are still to be painted.
    std::vector<Sprite*>* awaited = nullptr;
    bool isProvisional = false; // pictures, or finer ones, are on their way

    void Clear()
    {
        vertices.clear();
        indices.clear();
        isProvisional = false;
    }
    // A quad with the picture, over the picture's box.
    void Add(const SpriteImage& image, ByteColour colour);
    // A sprite as a frame that fills the box: its rims keep their width, `scale` units for one of the world.
    void AddFrame(Sprite& sprite, const Rect& box, float scale, ByteColour colour);
    // The pictures for Add: a sprite as it is, stretched over a box, and plain colour.
    SpriteImage Show(Sprite& sprite, float fineness);
    SpriteImage Stretch(Sprite& sprite, const Rect& box);
    SpriteImage GetPlain(const Rect& box) const { return {box, white, white, 0}; }

private:
    bool CanShow(Sprite& sprite, float fineness);
};

// A component that rewrites what the graphic on its object has drawn: greys it, bends it, adds a shadow.
class IMeshEffect
{
public:
    virtual ~IMeshEffect() = default;
    virtual void ChangeMesh(UiMesh& mesh) = 0;
};
