#include "engine/render/Window.hpp"

#include <SDL.h>
#include <SDL_image.h>

#include <csignal>

std::pair<int, int> Window::GetSize()
{
    std::pair<int, int> size;
    SDL_GetWindowSize(SDL_GL_GetCurrentWindow(), &size.first, &size.second);
    return size;
}

bool Window::IsFull()
{
    return SDL_GetWindowFlags(SDL_GL_GetCurrentWindow()) & SDL_WINDOW_FULLSCREEN;
}

void Window::SetFull(bool isFull)
{
    SDL_SetWindowFullscreen(SDL_GL_GetCurrentWindow(), isFull ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

void Window::SetIcon(const std::filesystem::path& drawing)
{
    constexpr int Size = 128;
    SDL_RWops* const file = SDL_RWFromFile(drawing.c_str(), "rb");
    if (SDL_Surface* const icon = file ? IMG_LoadSizedSVG_RW(file, Size, Size) : nullptr)
    {
        SDL_SetWindowIcon(SDL_GL_GetCurrentWindow(), icon);
        SDL_FreeSurface(icon);
    }
    if (file)
        SDL_RWclose(file);
}

int Window::GetRefreshRate()
{
    SDL_DisplayMode screen{};
    const int number = SDL_GetWindowDisplayIndex(SDL_GL_GetCurrentWindow());
    const bool isKnown = SDL_GetCurrentDisplayMode(number, &screen) == 0;
    return isKnown && screen.refresh_rate > 0 ? screen.refresh_rate : 60;
}

void Window::FollowScreen()
{
    const int refreshes = GetRefreshesPerPicture(GetRefreshRate());
    if (SDL_GL_SetSwapInterval(refreshes) != 0)
        SDL_GL_SetSwapInterval(1);
}

void Window::ShowFault(const std::string& title, const std::string& text)
{
    // The window library keeps these for the game's next frame, and there is none any more.
    for (const int signal : {SIGINT, SIGTERM})
        std::signal(signal, SIG_DFL);
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}
