// How a land is lit and what its air and ground are like. Each GameLevel states its own.
#pragma once

#include "engine/render/GroundShadow.hpp"
#include "engine/scene/Templates.hpp"

struct LandLight
{
    Colour edgeTint = Colour::FromHex(0xA53039, 0.19f); // grows towards the corners of the screen
    SpriteName edges;                                   // in its place, where a tint is not enough
    Colour tint{1, 1, 1, 0};                            // laid over all of the land
    GroundShadow shadow;                                // that its figures throw
    TemplateName hooves;                                // what they raise on a road; dust, if nothing is said
    TemplateName breath;                                // what the cold makes of it
    bool hasWind = true;                                // drawn as lines

    static void Describe(Fields<LandLight>& fields);
};
