// Ears for who cannot listen: how loud a sound is to people, how bright, and what a picture of it shows.
#pragma once

#include "engine/render/Bitmap.hpp"
#include "tools/sounds/Wave.hpp"

#include <span>

struct Loudness
{
    // LUFS, where 0 is the most there can be and music is made at some -18.
    float whole = -70;   // without the pauses
    float loudest = -70; // 0.4 seconds
};
Loudness MeasureLoudness(std::span<const Wave> channels);
// As a phone's loudspeaker plays it, which has next to nothing below 350 Hz.
Wave OnPhone(Wave wave);

// Where half of its energy is below, in hertz.
float MeasureBrightness(const Wave& wave);

// Time from left to right, pitch from bottom (50 Hz) to top (12 kHz), an octave always as high; its outline below.
Bitmap DrawWave(const Wave& wave, int width, int height);
