// A few words that show for a moment: with the hero, or at a place in the world. They are shown as they are given, so
// in the player's language, and may hold marks (RichText.hpp).
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/base/Geometry.hpp"

#include <string>

DEFINE_ENUM(InfoToastPosition, Top, Bottom);

// Several pile up above his head, or below his feet.
struct TrailhandInfoToastRequestEvent
{
    std::string text;
    InfoToastPosition position = InfoToastPosition::Top;
    Colour colour{};
    float size = 1; // of the letters, as a part of the usual
    int amount = 0; // of the thing that the text names: "Wood (3)". More of it are added to the line while it stands
};
struct StandaloneInfoToastRequestEvent
{
    std::string text;
    Vector2 position;
};
