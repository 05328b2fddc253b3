// A sound while it is made: one channel of samples around 0, and what a studio does to it. The steps are chained in the
// order of the signal:
//
//     Noise(0.4f).Band({{0, 300}, {0.2f, 1200}, {0.4f, 400}}, 2).Shape({{0, 0}, {0.2f, 1}, {0.4f, 0}})   // a whoosh
#pragma once

#include "engine/base/Geometry.hpp"

#include <initializer_list>
#include <vector>

constexpr int Rate = 44100; // samples a second

// A value over the time of a sound: points [seconds, value], joined by straight lines; level before and after them.
class Contour
{
public:
    Contour(float level) : _points{{0, level}} {}
    Contour(std::initializer_list<Vector2> points) : _points(points) {}
    explicit Contour(std::vector<Vector2> points) : _points(std::move(points)) {}

    float At(float seconds) const;

private:
    std::vector<Vector2> _points;
};

class Wave
{
public:
    std::vector<float> samples;

    explicit Wave(float seconds = 0) : samples(static_cast<std::size_t>(seconds * Rate)) {}

    float GetSeconds() const { return static_cast<float>(samples.size()) / Rate; }
    float GetPeak() const;

    // Volume
    Wave& Times(float volume);
    Wave& Shape(const Contour& volume);
    // As things sound that are struck: there at once, then half as loud after every `half` seconds.
    Wave& Strike(float half, float attack = 0.001f);
    // Rounds off what is too loud; the more before it, the rougher.
    Wave& Drive(float before);
    // Rounds off only what comes near to the most there can be, and leaves a decibel to whoever decodes it.
    Wave& Limit();

    // Filters. `sharpness` 0.7 is neutral, 10 rings.
    Wave& Low(const Contour& hertz, float sharpness = 0.7f);  // keeps what is below
    Wave& High(const Contour& hertz, float sharpness = 0.7f); // above
    Wave& Band(const Contour& hertz, float sharpness = 1);    // around

    // Mixes another in, and grows if that lasts longer.
    Wave& Add(const Wave& other, float at = 0, float volume = 1);
    // Rings on in a room that takes so many seconds to fall silent. Each `place` in it hears other walls.
    Wave& Room(float seconds, float volume, int place = 0);

    // Takes silence away at its end, and lets it begin and end without a click.
    Wave& Trim();

private:
    template <class Pick>
    Wave& Filter(const Contour& hertz, float sharpness, Pick pick);
};
