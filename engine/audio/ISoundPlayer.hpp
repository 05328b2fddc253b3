// Plays short sounds by their names: what effects ask of the loudspeaker.
#pragma once

#include "engine/base/Geometry.hpp"

#include <optional>
#include <string>

class ISoundPlayer
{
public:
    virtual ~ISoundPlayer() = default;

    // `at` is a place in the world; without one it is heard everywhere. Volume from 0 to 1; pitch 2 is an octave
    // higher.
    virtual void Play(const std::string& sound, std::optional<Vector2> at, float volume, float pitch) = 0;
    // The music steps back for so long: something else has a tune.
    virtual void HushMusic(float /*seconds*/) {}
};
