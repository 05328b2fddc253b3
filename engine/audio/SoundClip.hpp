// Sound in memory: 16-bit samples, those of the channels in turn.
#pragma once

#include <cstdint>
#include <vector>

struct SoundClip
{
    int rate = 0; // a second
    int channels = 1;
    std::vector<std::int16_t> samples;

    float GetSeconds() const { return static_cast<float>(samples.size()) / static_cast<float>(rate * channels); }
};
