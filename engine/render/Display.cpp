#include "engine/render/Display.hpp"

#include "engine/render/Window.hpp"

#include <SDL.h>
#include <epoxy/gl.h>

#include <csignal>
#include <stdexcept>
#include <utility>

#ifdef SANITIZERS
// Blocks that the window library and the graphics driver keep to the end are no leaks of ours.
extern "C" const char* __lsan_default_suppressions();
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libSDL2\nleak:libdbus\nleak:_dri.so\nleak:libEGL\nleak:libGLX\nleak:libLLVM\nleak:libgallium\n";
}

// The leak check of clang 16 guesses where a library's blocks for each thread begin: one time in 256 it guesses wrong
// and crashes. It finds these blocks without that, too.
extern "C" const char* __asan_default_options();
extern "C" const char* __asan_default_options()
{
    return "intercept_tls_get_addr=0";
}
#endif

namespace
{
[[noreturn]] void Fail(const char* what)
{
    throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

// The window library takes care of whoever interrupts or ends the game, but not of a terminal that is closed.
void CloseWithTerminal()
{
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN)
        std::signal(SIGHUP, SIG_IGN); // as `nohup` asked for
}

// The window library falls back to drivers that show nothing, which would play on unseen for ever.
bool HasScreen()
{
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        return false;
    const std::string driver = SDL_GetCurrentVideoDriver();
    return SDL_GetHint(SDL_HINT_VIDEODRIVER) || (driver != "offscreen" && driver != "dummy" && driver != "evdev");
}

// Once for the whole run: loading the driver takes longer than all else, so it is never let go.
void StartVideo(bool isHidden)
{
    // Who stops the game from outside closes its window, and the game saves. Without one it ends at once.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, isHidden ? "1" : "0");
    if (isHidden)
    {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
            Fail("There is no way to draw without a screen");
    }
    else if (!HasScreen())
        throw std::runtime_error("There is no screen to open a window on.");
    SDL_GL_LoadLibrary(nullptr);
    if (!isHidden)
        CloseWithTerminal();
}

constexpr std::pair HiddenSize(1280, 720), SmallestSize(640, 360);

// Never larger than the screen, which may be another one than last time.
std::pair<int, int> FindSize(const Display::Settings& settings)
{
    SDL_Rect screen{};
    const bool isKnown = !settings.isHidden && SDL_GetDisplayUsableBounds(0, &screen) == 0 && screen.w > 0;
    if (settings.width > 0)
        return {isKnown ? std::min(settings.width, screen.w) : settings.width,
                isKnown ? std::min(settings.height, screen.h) : settings.height};
    return isKnown ? std::pair(screen.w * 3 / 4, screen.h * 3 / 4) : HiddenSize;
}

SDL_Window* OpenWindow(const Display::Settings& settings)
{
    const auto [width, height] = FindSize(settings);
    SDL_Window* const window =
        SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                         SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window)
        Fail("The window could not be opened");
    if (!settings.isHidden)
        SDL_SetWindowMinimumSize(window, SmallestSize.first, SmallestSize.second);
    return window;
}
} // namespace

Display::Display(const Settings& settings)
{
    if (!SDL_WasInit(SDL_INIT_VIDEO))
        StartVideo(settings.isHidden);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    _window = OpenWindow(settings);
    _context = SDL_GL_CreateContext(_window);
    if (!_context)
        Fail("The graphics card or its driver lacks OpenGL ES 3");
    _waitsForScreen = settings.waitsForScreen;
    if (_waitsForScreen)
        Window::FollowScreen();
    else
        SDL_GL_SetSwapInterval(0);
}

Display::~Display()
{
    if (_lastFrame)
        glDeleteSync(static_cast<GLsync>(_lastFrame));
    SDL_GL_DeleteContext(_context);
    SDL_DestroyWindow(_window);
}

Vector2 Display::GetSize() const
{
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(_window, &width, &height);
    return {width, height};
}

float Display::GetPixelDensity() const
{
    int width = 1;
    SDL_GetWindowSize(_window, &width, nullptr);
    return GetSize().x / static_cast<float>(std::max(width, 1));
}

void Display::Resize(int width, int height)
{
    SDL_SetWindowSize(_window, width, height);
}

bool Display::IsCurrent() const
{
    return SDL_GL_GetCurrentWindow() == _window;
}

void Display::Present()
{
    SDL_GL_SwapWindow(_window);
    _isStale = false;
    if (_waitsForScreen)
        WaitForCard();
    Rest();
}

// Some drivers return at once. Then frames would pile up unseen.
void Display::WaitForCard()
{
    constexpr std::uint64_t Nanoseconds = 1'000'000'000;
    const GLsync frame = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
    if (const auto last = static_cast<GLsync>(std::exchange(_lastFrame, frame)))
    {
        glClientWaitSync(last, GL_SYNC_FLUSH_COMMANDS_BIT, Nanoseconds);
        glDeleteSync(last);
    }
}

// For what is left of the frame, or the processor would never have any.
void Display::Rest()
{
    if (!_waitsForScreen)
        return;
    // A little shorter than the screen's own pictures, so that one which does wait always has the last word: two clocks
    // beside each other would drop a picture whenever they drift apart.
    const int refreshes = std::max(SDL_GL_GetSwapInterval(), 1);
    const double frequency = static_cast<double>(SDL_GetPerformanceFrequency());
    const auto length = static_cast<std::uint64_t>(0.94 * refreshes / Window::GetRefreshRate() * frequency);
    const std::uint64_t now = SDL_GetPerformanceCounter();
    if (now < _nextPresent)
        SDL_Delay(static_cast<std::uint32_t>(static_cast<double>(_nextPresent - now) * 1000 / frequency));
    _nextPresent = std::max(_nextPresent, now) + length;
}

Bitmap Display::ReadPixels() const
{
    const Vector2 size = GetSize();
    Bitmap out(static_cast<int>(size.x), static_cast<int>(size.y));
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    glReadPixels(0, 0, out.width, out.height, GL_RGBA, GL_UNSIGNED_BYTE, out.pixels.data());
    for (int top = 0, bottom = out.height - 1; top < bottom; ++top, --bottom)
        std::swap_ranges(&out.At(0, top), &out.At(0, top) + out.width, &out.At(0, bottom));
    for (ByteColour& pixel : out.pixels)
        pixel.a = 255; // a window has nothing behind it
    return out;
}
