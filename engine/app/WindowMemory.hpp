// A player's window opens as it was left.
#pragma once

#include "engine/base/Scope.hpp"
#include "engine/render/Display.hpp"

class Preferences;

class WindowMemory
{
public:
    // Fills in the size, unless one is asked for.
    static Display::Settings Recall(Display::Settings window, const Preferences& preferences);

    void Initialize();
    void OnApplication(ApplicationNotice notice);

private:
    Needed<Preferences> _preferences;
};
