// What sounds are made from.
#pragma once

#include "tools/sounds/Wave.hpp"

enum class Timbre
{
    Sine,
    Triangle, // soft and hollow
    Saw       // bright, as strings and reeds
};
Wave Tone(float seconds, const Contour& hertz, Timbre timbre = Timbre::Sine);

// Another one each time; after BeginChance, the same ones again, others for each take.
Wave Noise(float seconds);
// Between two numbers, likewise.
float Chance(float least, float most);
void BeginChance(int take = 1);
// Nearly that.
float Some(float value);

// A plucked string. Softness 0 is a fresh steel string under a plectrum, 1 an old one under a thumb.
Wave Pluck(float seconds, float hertz, float softness, float ring = 3);

// Something hard that is struck. Each of its tones is a multiple of the first, has its volume, and is half as loud
// after so many seconds.
struct Mode
{
    float ratio, volume, half;
};
Wave Struck(float hertz, std::initializer_list<Mode> modes);

// What comes out of a throat before the mouth shapes it: pulses, each a little unlike the last, and breath.
Wave Throat(float seconds, const Contour& hertz, float roughness, float breath = 0.05f);
// The mouth: what rings in it gives the vowel.
struct Formant
{
    Contour hertz;
    float volume;
    float sharpness = 6;
};
Wave Mouth(const Wave& throat, std::initializer_list<Formant> formants);
