// What the window system and the phone report, once a frame: fingers, mouse and keys go to Input, the rest is told.
#pragma once

#include "engine/base/FunctionRef.hpp"
#include "engine/base/Geometry.hpp"
#include "engine/base/Scope.hpp"

#include <string>

class Display;
class Input;

// While the window is away it does not return: nobody sees what would happen, and a phone stands still as well.
void TakeSystemEvents(Input& input, Display& display, FunctionRef<void(ApplicationNotice)> tell);

// Whether the player types on keys and not on the screen.
bool HasKeyboard();

// The part of the window that no cut-out, round corner or bar of the system covers, in pixels. A phone's system says
// it; desktops have nothing of the kind, unless they pretend to: pixels at the left, bottom, right and top,
// "88,0,88,0". Answers what they pretended before.
Rect GetSafeArea(const Display& display);
std::string PretendCutOuts(const std::string& edges);
