#include "tools/sounds/Sources.hpp"

#include "engine/base/Random.hpp"

#include <cmath>
#include <numbers>

namespace
{
constexpr float Round = 2 * std::numbers::pi_v<float>;

constexpr std::uint64_t Seed = 1874;

Random& Dice()
{
    static Random dice(Seed);
    return dice;
}

// Takes the edge off the jump of a saw, which would else mirror into false tones.
float Smooth(float phase, float step)
{
    if (phase < step)
    {
        const float part = phase / step;
        return part + part - part * part - 1;
    }
    if (phase > 1 - step)
    {
        const float part = (phase - 1) / step;
        return part * part + part + part + 1;
    }
    return 0;
}

float Draw(Timbre timbre, float phase, float step)
{
    switch (timbre)
    {
    case Timbre::Sine:
        return std::sin(phase * Round);
    case Timbre::Triangle:
        return 4 * std::abs(phase - 0.5f) - 1;
    case Timbre::Saw:
        return 2 * phase - 1 - Smooth(phase, step);
    }
    return 0;
}
} // namespace

float Chance(float least, float most)
{
    return Dice().Number(least, most);
}

void BeginChance(int take)
{
    Dice().SetSeed(Seed + static_cast<std::uint64_t>(take - 1) * 977);
}

float Some(float value)
{
    return value * Chance(0.88f, 1.13f);
}

Wave Tone(float seconds, const Contour& hertz, Timbre timbre)
{
    Wave wave(seconds);
    float phase = 0;
    for (std::size_t i = 0; i < wave.samples.size(); ++i)
    {
        const float step = hertz.At(static_cast<float>(i) / Rate) / Rate;
        phase += step;
        phase -= std::floor(phase);
        wave.samples[i] = Draw(timbre, phase, step);
    }
    return wave;
}

Wave Noise(float seconds)
{
    Wave wave(seconds);
    for (float& sample : wave.samples)
        sample = Chance(-1, 1);
    return wave;
}

// A burst of noise runs round a line as long as one swing, and loses its highs first.
Wave Pluck(float seconds, float hertz, float softness, float ring)
{
    const float filterDelay = 0.2f + 0.3f * softness;
    const float swing = Rate / hertz - filterDelay;
    const auto whole = static_cast<std::size_t>(swing - 0.5f);
    const float rest = swing - static_cast<float>(whole);
    const float tuning = (1 - rest) / (1 + rest); // of the part of a sample that is left over
    const float kept = std::pow(0.001f, 1 / (hertz * ring));

    Wave burst(static_cast<float>(whole + 1) / Rate);
    for (float& sample : burst.samples)
        sample = Chance(-1, 1);
    burst.Low(9000 - 6500 * softness);
    std::vector<float> line(burst.samples.begin(), burst.samples.begin() + static_cast<std::ptrdiff_t>(whole));
    const std::size_t finger = whole / 6; // plucked there, a string has no sixth overtone
    for (std::size_t i = line.size(); i-- > finger;)
        line[i] -= 0.8f * line[i - finger];

    Wave wave(seconds);
    float last = 0, lastIn = 0, lastOut = 0;
    for (std::size_t i = 0, at = 0; i < wave.samples.size(); ++i, at = (at + 1) % whole)
    {
        const float out = line[at];
        wave.samples[i] = out;
        const float dull = kept * ((1 - filterDelay) * out + filterDelay * last);
        last = out;
        lastOut = tuning * (dull - lastOut) + lastIn;
        lastIn = dull;
        line[at] = lastOut;
    }
    wave.High(hertz / 2);
    return wave;
}

Wave Struck(float hertz, std::initializer_list<Mode> modes)
{
    Wave wave;
    for (const Mode& mode : modes)
        if (hertz * mode.ratio < Rate * 0.4f)
            wave.Add(Tone(mode.half * 10, hertz * mode.ratio).Strike(mode.half), 0, mode.volume);
    return wave;
}

Wave Throat(float seconds, const Contour& hertz, float roughness, float breath)
{
    Wave wave(seconds);
    float phase = 0, drift = 0, strength = 1;
    for (std::size_t i = 0; i < wave.samples.size(); ++i)
    {
        const float step = hertz.At(static_cast<float>(i) / Rate) / Rate * (1 + drift);
        phase += step;
        if (phase >= 1)
        {
            phase -= 1;
            drift = Chance(-0.12f, 0.12f) * roughness;
            strength = 1 - Chance(0, 0.8f) * roughness;
        }
        wave.samples[i] = strength * Draw(Timbre::Saw, phase, step) + breath * Chance(-1, 1);
    }
    return wave.Low(2600);
}

Wave Mouth(const Wave& throat, std::initializer_list<Formant> formants)
{
    Wave wave;
    for (const Formant& formant : formants)
        wave.Add(Wave(throat).Band(formant.hertz, formant.sharpness), 0, formant.volume);
    return wave;
}
