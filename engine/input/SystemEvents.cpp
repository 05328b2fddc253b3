#include "engine/input/SystemEvents.hpp"

#include "engine/base/Text.hpp"
#include "engine/input/Input.hpp"
#include "engine/render/Display.hpp"
#include "engine/render/Window.hpp"

#include <SDL.h>

namespace
{
constexpr const char* CutOutsHint = "DUSTMERE_CUT_OUTS";

// By their place on the keyboard, so that the four movement keys lie together in every country.
std::optional<Key> ToKey(SDL_Scancode code)
{
    const auto within = [&](SDL_Scancode first, Key key) {
        return static_cast<Key>(static_cast<int>(key) + code - first);
    };
    if (code >= SDL_SCANCODE_A && code <= SDL_SCANCODE_Z)
        return within(SDL_SCANCODE_A, Key::A);
    if (code >= SDL_SCANCODE_1 && code <= SDL_SCANCODE_9)
        return within(SDL_SCANCODE_1, Key::Digit1);
    if (code >= SDL_SCANCODE_F1 && code <= SDL_SCANCODE_F12)
        return within(SDL_SCANCODE_F1, Key::F1);
    constexpr std::pair<SDL_Scancode, Key> others[] = {
        {SDL_SCANCODE_0, Key::Digit0},          {SDL_SCANCODE_UP, Key::Up},
        {SDL_SCANCODE_DOWN, Key::Down},         {SDL_SCANCODE_LEFT, Key::Left},
        {SDL_SCANCODE_RIGHT, Key::Right},       {SDL_SCANCODE_HOME, Key::Home},
        {SDL_SCANCODE_END, Key::End},           {SDL_SCANCODE_PAGEUP, Key::PageUp},
        {SDL_SCANCODE_PAGEDOWN, Key::PageDown}, {SDL_SCANCODE_SPACE, Key::Space},
        {SDL_SCANCODE_RETURN, Key::Enter},      {SDL_SCANCODE_KP_ENTER, Key::Enter},
        {SDL_SCANCODE_TAB, Key::Tab},           {SDL_SCANCODE_BACKSPACE, Key::Backspace},
        {SDL_SCANCODE_DELETE, Key::Delete},     {SDL_SCANCODE_ESCAPE, Key::Back},
        {SDL_SCANCODE_AC_BACK, Key::Back},      {SDL_SCANCODE_LSHIFT, Key::Shift},
        {SDL_SCANCODE_RSHIFT, Key::Shift},      {SDL_SCANCODE_LCTRL, Key::Control},
        {SDL_SCANCODE_RCTRL, Key::Control},     {SDL_SCANCODE_LALT, Key::Alt},
        {SDL_SCANCODE_RALT, Key::Alt}};
    for (const auto& [theirs, ours] : others)
        if (theirs == code)
            return ours;
    return std::nullopt;
}

std::optional<ApplicationNotice> ToNotice(const SDL_Event& event)
{
    if (event.type == SDL_QUIT)
        return ApplicationNotice::Quit;
    const auto isWindow = [&](SDL_WindowEventID what) {
        return event.type == SDL_WINDOWEVENT && event.window.event == what;
    };
    if (event.type == SDL_APP_WILLENTERBACKGROUND || isWindow(SDL_WINDOWEVENT_MINIMIZED))
        return ApplicationNotice::Pause;
    if (event.type == SDL_APP_DIDENTERFOREGROUND || isWindow(SDL_WINDOWEVENT_RESTORED))
        return ApplicationNotice::Resume;
    if (isWindow(SDL_WINDOWEVENT_FOCUS_LOST))
        return ApplicationNotice::FocusLost;
    if (isWindow(SDL_WINDOWEVENT_FOCUS_GAINED))
        return ApplicationNotice::FocusGained;
    return std::nullopt;
}

// F11 and Alt+Enter belong to the window, as everywhere.
bool IsForWindow(const SDL_KeyboardEvent& event)
{
    return event.keysym.scancode == SDL_SCANCODE_F11 ||
           (event.keysym.scancode == SDL_SCANCODE_RETURN && (event.keysym.mod & KMOD_ALT));
}

void TakeKey(Input& input, const SDL_KeyboardEvent& event)
{
    if (event.state == SDL_PRESSED && IsForWindow(event))
    {
        if (!event.repeat)
            Window::SetFull(!Window::IsFull());
        return;
    }
    if (const auto key = ToKey(event.keysym.scancode))
        event.state == SDL_PRESSED ? input.PressKey(*key) : input.ReleaseKey(*key);
}

// On a phone the window system also makes a mouse of the first finger; it is told by its number, and left out.
void TakeMouse(Input& input, const Display& display, const SDL_Event& event)
{
    const auto place = [&](int x, int y) {
        return Vector2(x, 0) * display.GetPixelDensity() +
               Vector2(0, display.GetSize().y - static_cast<float>(y) * display.GetPixelDensity());
    };
    if (event.type == SDL_MOUSEMOTION && event.motion.which != SDL_TOUCH_MOUSEID)
        input.MoveTouch(Input::Mouse, place(event.motion.x, event.motion.y));
    else if (event.type == SDL_MOUSEWHEEL)
        input.TurnWheel(event.wheel.preciseY, place(event.wheel.mouseX, event.wheel.mouseY));
    else if (event.type != SDL_MOUSEMOTION && event.button.button == SDL_BUTTON_LEFT &&
             event.button.which != SDL_TOUCH_MOUSEID)
        event.type == SDL_MOUSEBUTTONDOWN ? input.BeginTouch(Input::Mouse, place(event.button.x, event.button.y))
                                          : input.EndTouch(Input::Mouse);
}

void TakeFinger(Input& input, const Display& display, const SDL_TouchFingerEvent& event)
{
    if (event.touchId == SDL_MOUSE_TOUCHID)
        return;
    const Vector2 place = Vector2(event.x, 1 - event.y) * display.GetSize();
    if (event.type == SDL_FINGERDOWN)
        input.BeginTouch(event.fingerId, place);
    else if (event.type == SDL_FINGERMOTION)
        input.MoveTouch(event.fingerId, place);
    else
        input.EndTouch(event.fingerId);
}
} // namespace

bool HasKeyboard()
{
    return !SDL_HasScreenKeyboardSupport();
}

void TakeSystemEvents(Input& input, Display& display, FunctionRef<void(ApplicationNotice)> tell)
{
    if (input.IsTyping() != (SDL_IsTextInputActive() == SDL_TRUE))
        input.IsTyping() ? SDL_StartTextInput() : SDL_StopTextInput();
    bool isAway = false;
    for (SDL_Event event; isAway ? SDL_WaitEvent(&event) : SDL_PollEvent(&event);)
    {
        if (event.type == SDL_WINDOWEVENT)
            display.SetStale();
        if (const auto notice = ToNotice(event))
        {
            tell(*notice);
            if (*notice == ApplicationNotice::Pause)
                isAway = true;
            else if (*notice == ApplicationNotice::Resume || *notice == ApplicationNotice::Quit)
                isAway = false;
        }
        else if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_DISPLAY_CHANGED)
            Window::FollowScreen();
        else if (event.type == SDL_KEYDOWN || event.type == SDL_KEYUP)
            TakeKey(input, event.key);
        else if (event.type == SDL_TEXTINPUT)
            input.TypeText(event.text.text);
        else if (event.type >= SDL_MOUSEMOTION && event.type <= SDL_MOUSEWHEEL)
            TakeMouse(input, display, event);
        else if (event.type >= SDL_FINGERDOWN && event.type <= SDL_FINGERMOTION)
            TakeFinger(input, display, event.tfinger);
    }
}

Rect GetSafeArea(const Display& display)
{
    const char* const hint = SDL_GetHint(CutOutsHint);
    std::vector<std::string_view> edges; // asked for in each frame: without cut-outs it takes no memory
    if (hint)
        edges = Text::Split(hint, ',');
    const auto taken = [&](std::size_t edge) {
        return edge < edges.size() ? static_cast<float>(Text::ToInteger(edges[edge]).value_or(0)) : 0.0f;
    };
    const Vector2 low(taken(0), taken(1)), high(taken(2), taken(3));
    return {low, glm::max(display.GetSize() - high, low + 1.0f)};
}

std::string PretendCutOuts(const std::string& edges)
{
    const char* const hint = SDL_GetHint(CutOutsHint);
    std::string before = hint ? hint : "";
    SDL_SetHint(CutOutsHint, edges.c_str());
    return before;
}
