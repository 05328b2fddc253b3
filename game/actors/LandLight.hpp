// How a land is lit and what its air and ground are like. Each GameLevel states its own.
#pragma once

#include "engine/render/Daylight.hpp"
#include "engine/render/GroundShadow.hpp"
#include "engine/scene/Templates.hpp"

// A part of a land with a light of its own: gold over a lake, shade in a canyon. It lies around a line, or around a
// single point.
struct LitPart : Daylight
{
    std::vector<Vector2> points;
    float reach = 10;   // from the line, all is lit like this
    float passage = 12; // beyond that, the light changes within so many units

    // From 0 to 1.
    float GetShare(Vector2 at) const;
    static void Describe(Fields<LitPart>& fields);
};

struct LandLight : Daylight
{
    LandLight() { edgeTint = Colour::FromHex(0xA53039, 0.19f); }

    std::vector<LitPart> parts; // later ones lie over earlier ones
    SpriteName edges;           // in place of the tint, where that is not enough
    GroundShadow shadow;        // that its figures throw
    TemplateName hooves;        // what they raise on a road; dust, if nothing is said
    TemplateName breath;        // what the cold makes of it
    bool hasWind = true;        // drawn as lines

    // Where somebody sees the land from there.
    Daylight GetDaylight(Vector2 at) const;
    static void Describe(Fields<LandLight>& fields);
};
