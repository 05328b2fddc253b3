// A finger on the screen, or the mouse with its button held.
#pragma once

#include "engine/base/Geometry.hpp"

enum class TouchPhase
{
    Began,
    Moved, // or resting
    Ended,
    Cancelled // taken away by the system
};

struct Touch
{
    int id = 0;          // the same from the first to the last phase
    Vector2 position{0}; // in pixels, from the bottom left
    TouchPhase phase = TouchPhase::Began;
};
