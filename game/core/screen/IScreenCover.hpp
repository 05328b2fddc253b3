// What hides the screen while the place changes: a plain colour, or a picture to look at.
#pragma once

#include "engine/base/Promise.hpp"

class IScreenCover
{
public:
    virtual ~IScreenCover() = default;
    // Settle once it hides everything, and nothing. In seconds of frames, whatever the game's time does.
    virtual Promise<> Cover(float seconds) = 0;
    virtual Promise<> Uncover(float seconds) = 0;
};
