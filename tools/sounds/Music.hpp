// The game's pieces of music.
#pragma once

#include "tools/sounds/Wave.hpp"

#include <array>
#include <span>
#include <string_view>

struct Composition
{
    std::string_view name; // as the game asks for it
    std::array<Wave, 2> (*play)();
};
std::span<const Composition> GetMusic();
