// Draws lists onto the window or onto a picture.
//
//     renderer.Begin(Colour::FromHex(0xE6C876));
//     renderer.Draw(worldList, camera.GetShown());    // this box of the list's units fills the window
//     renderer.Draw(screenList, {{0, 0}, display.GetSize()});
//     display.Present();
#pragma once

#include "engine/base/Owner.hpp"
#include "engine/render/AtlasPages.hpp"
#include "engine/render/Daylight.hpp"
#include "engine/render/DrawList.hpp"

#include <filesystem>
#include <memory>

class Display;
class Picture;

class Renderer : public Owner
{
public:
    // `shaders` is a folder in which what the driver has compiled is kept for the next start.
    Renderer(Display& display, AtlasPages& pages, std::filesystem::path shaders = {});
    ~Renderer();

    // Everything drawn from here on goes to the window, or to the picture.
    void Begin(const Colour& background);
    void BeginOn(Picture& picture, const Colour& background = {0, 0, 0, 0});

    void Draw(DrawList& list, const Rect& shown, const Daylight& light = {});
    // What is drawn from here on is left out in this box of the target's pixels, since something will cover it. Until
    // the next Begin. Small boxes are not worth it.
    void SetHidden(const Rect& pixels);

    // The atlas pages that the graphics card holds.
    int CountPages() const { return _pageRoom; }

    // Since the last Begin.
    int CountDrawCalls() const { return _drawCalls; }

private:
    struct Program;
    // Vertices and indices go to the graphics card through three pairs of buffers, in turn, so that none is written
    // while the card may still read it.
    struct Buffers
    {
        std::uint32_t array = 0, vertices = 0, indices = 0;
        std::size_t vertexRoom = 0, indexRoom = 0; // how many they hold
        std::size_t vertexCount = 0, indexCount = 0;
    };

    void StartTarget(std::uint32_t frame, Vector2 size, const Colour& background);
    void CarryArrivals();
    void ResizePages(int count);
    void CarryPixels(Picture& picture);
    const Program& Use(const Material* material, bool isPlain);
    static void MakeRoom(Buffers& buffers, std::size_t vertices, std::size_t indices);

    Display& _display;
    AtlasPages& _pages;
    std::filesystem::path _shaders;
    std::unique_ptr<Program> _pageProgram, _pictureProgram, _plainProgram;
    Vector2 _targetSize{1};
    std::vector<Rect> _seen; // the parts of the target that are drawn on, in whole pixels
    std::uint32_t _pageTexture = 0;
    std::vector<AtlasPages::Arrival> _early; // what came before there was room for a usual level
    Buffers _buffers[3];
    int _frame = 0;
    int _pageRoom = 0;
    int _drawCalls = 0;
    bool _isPicture = false;
};
