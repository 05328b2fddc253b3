#include "engine/app/WindowMemory.hpp"

#include "engine/platform/Preferences.hpp"
#include "engine/render/Window.hpp"

namespace
{
const std::string Width = "Window/Width", Height = "Window/Height", FillsScreen = "Window/IsFull";
}

Display::Settings WindowMemory::Recall(Display::Settings window, const Preferences& preferences)
{
    if (window.width > 0 || window.isHidden)
        return window;
    window.width = static_cast<int>(preferences.GetInteger(Width));
    window.height = static_cast<int>(preferences.GetInteger(Height));
    return window;
}

void WindowMemory::Initialize()
{
    if (_preferences->GetInteger(FillsScreen))
        Window::SetFull(true);
}

void WindowMemory::OnApplication(ApplicationNotice notice)
{
    if (notice != ApplicationNotice::Quit)
        return;
    _preferences->SetInteger(FillsScreen, Window::IsFull());
    if (Window::IsFull())
        return; // its own size is the one before
    const auto [width, height] = Window::GetSize();
    _preferences->SetInteger(Width, width);
    _preferences->SetInteger(Height, height);
}
