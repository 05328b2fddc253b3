// A texture of its own, for what changes too often or is too large for the atlas pages: video, pixel arrays, and what a
// camera draws on demand. Show it with a Material.
#pragma once

#include "engine/base/Owner.hpp"
#include "engine/render/Bitmap.hpp"

class Picture
{
public:
    // Empty and clear: a target for Renderer::BeginOn.
    Picture(int width, int height) : _width(width), _height(height) {}
    explicit Picture(Bitmap pixels) { SetPixels(std::move(pixels)); }
    Picture(const Picture&) = delete;
    Picture& operator=(const Picture&) = delete;
    ~Picture();

    // Shown from the next drawing on.
    void SetPixels(Bitmap pixels);

    int GetWidth() const { return _width; }
    int GetHeight() const { return _height; }

private:
    friend class Renderer;

    int _width = 0;
    int _height = 0;
    Bitmap _waiting; // not yet on the graphics card

    LifeRef _renderer; // whose textures these are
    std::uint32_t _texture = 0;
    std::uint32_t _frame = 0; // the frame buffer, once it was a target
};
