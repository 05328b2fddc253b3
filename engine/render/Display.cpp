#include "engine/render/Display.hpp"

#include <SDL.h>
#include <epoxy/gl.h>

#include <csignal>
#include <stdexcept>

#ifdef __SANITIZE_ADDRESS__
// Blocks that the window library and the graphics driver keep to the end are no leaks of ours.
extern "C" const char* __lsan_default_suppressions();
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libSDL2\nleak:_dri.so\nleak:libEGL\nleak:libGLX\nleak:libLLVM\n";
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

// Once for the whole run: loading the driver takes longer than all else, so it is never let go. Tries the real screen
// first, unless nobody wants to see it.
void StartVideo(bool isHidden)
{
    // Who stops the game from outside closes its window, and the game saves. Without one it ends at once.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, isHidden ? "1" : "0");
    if (isHidden || SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
    {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
            Fail("There is neither a screen nor a way to draw without one");
    }
    SDL_GL_LoadLibrary(nullptr);
    if (!isHidden)
        CloseWithTerminal();
}
} // namespace

Display::Display(const Settings& settings) : _takenLow(settings.takenLow), _takenHigh(settings.takenHigh)
{
    if (!SDL_WasInit(SDL_INIT_VIDEO))
        StartVideo(settings.isHidden);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    _window = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, settings.width,
                               settings.height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!_window)
        Fail("The window could not be opened");
    _context = SDL_GL_CreateContext(_window);
    if (!_context)
        Fail("OpenGL ES 3 is not available");
    SDL_GL_SetSwapInterval(settings.waitsForScreen ? 1 : 0);
    _waitsForScreen = settings.waitsForScreen;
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

Rect Display::GetSafeArea() const
{
    return {_takenLow, glm::max(GetSize() - _takenHigh, _takenLow + 1.0f)};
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
    if (_waitsForScreen)
        WaitForScreen();
}

// Some drivers return at once. Then frames would pile up unseen, and the processor would never rest.
void Display::WaitForScreen()
{
    constexpr std::uint64_t Nanoseconds = 1'000'000'000;
    const GLsync frame = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
    if (const auto last = static_cast<GLsync>(std::exchange(_lastFrame, frame)))
    {
        glClientWaitSync(last, GL_SYNC_FLUSH_COMMANDS_BIT, Nanoseconds);
        glDeleteSync(last);
    }

    // Sixty a second, also where the screen would show more: a phone's battery pays for each.
    const std::uint64_t length = SDL_GetPerformanceFrequency() / 60;
    const std::uint64_t now = SDL_GetPerformanceCounter();
    // A little early, so that a screen which does wait has the last word.
    if (now + length / 8 < _nextPresent)
        SDL_Delay(static_cast<std::uint32_t>((_nextPresent - now) * 1000 / SDL_GetPerformanceFrequency()));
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
