// What the window system and the phone report, once a frame: fingers, mouse and keys go to Input, the rest is told.
#pragma once

#include "engine/base/FunctionRef.hpp"
#include "engine/base/Scope.hpp"

class Display;
class Input;

void TakeSystemEvents(Input& input, const Display& display, FunctionRef<void(ApplicationNotice)> tell);
