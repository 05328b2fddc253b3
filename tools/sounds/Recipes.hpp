// How each sound of the game is made.
#pragma once

#include "tools/sounds/Wave.hpp"

#include <span>
#include <string_view>

struct Recipe
{
    std::string_view name; // as the game asks for it
    float loudness;        // LUFS of its loudest moment
    Wave (*make)();
    bool loops = false; // its end is its beginning
    int takes = 1;      // of what is heard often, several are made; chance makes each another
};

std::span<const Recipe> ScreenSounds();
std::span<const Recipe> WorkSounds();
std::span<const Recipe> FightSounds();
std::span<const Recipe> CreatureSounds();
std::span<const Recipe> LandSounds();
