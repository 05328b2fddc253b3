// A few words that show for a moment: over the hero, or at a place in the world.
#pragma once

#include "engine/base/Geometry.hpp"

#include <string>

// `textKey` is translated when it is shown.
struct TrailhandInfoToastRequestEvent
{
    std::string textKey;
};
struct StandaloneInfoToastRequestEvent
{
    std::string textKey;
    Vector2 position;
};
