// The window we draw into. Without any display (tests, servers, `drive`) the same pictures are drawn in software and
// shown nowhere.
#pragma once

#include "engine/render/Bitmap.hpp"

#include <string>

struct SDL_Window;

class Display
{
public:
    struct Settings
    {
        std::string title = "Dustmere";
        int width = 1280, height = 720;
        bool isHidden = false;      // no window, even where there is a display
        bool waitsForScreen = true; // Present waits for the screen's next picture, or as long as one would take
    };

    explicit Display(const Settings& settings);
    Display(const Display&) = delete;
    Display& operator=(const Display&) = delete;
    ~Display();

    // In pixels; it may change from one frame to the next.
    Vector2 GetSize() const;
    // Pixels for one unit of the window system, in which it states the mouse's place.
    float GetPixelDensity() const;
    void Resize(int width, int height);

    void Present();
    // In place of Present, when the window shows the right picture already: takes as long.
    void Rest();
    // The window system has moved or covered the window, and may have lost what it showed. Until the next Present.
    void SetStale() { _isStale = true; }
    bool IsStale() const { return _isStale; }
    // Whether this thread still draws into the window, so that Present shows it.
    bool IsCurrent() const;
    // What was drawn since the last Present.
    Bitmap ReadPixels() const;

private:
    void WaitForCard();

    SDL_Window* _window = nullptr;
    void* _context = nullptr;
    void* _lastFrame = nullptr; // a mark behind what was drawn for the last Present
    std::uint64_t _nextPresent = 0;
    bool _waitsForScreen = true;
    bool _isStale = false;
};
