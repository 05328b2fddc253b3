// The shadow that figures throw on the ground of a land: round below them at noon, long in the evening.
#pragma once

#include "engine/render/SpriteName.hpp"

struct GroundShadow
{
    SpriteName sprite{"shadow"};
    float width = 1.15f;   // of the figure's body
    float flatness = 0.3f; // of the drawing's own height
    Colour colour;

    static void Describe(Fields<GroundShadow>& fields);
};
