// What the window system and the phone report, once a frame: fingers, mouse and keys go to Input, the rest is told.
#pragma once

#include "engine/base/FunctionRef.hpp"
#include "engine/base/Scope.hpp"

class Display;
class Input;

// While the window is away it does not return: nobody sees what would happen, and a phone stands still as well.
void TakeSystemEvents(Input& input, const Display& display, FunctionRef<void(ApplicationNotice)> tell);

// Whether the player types on keys and not on the screen.
bool HasKeyboard();
