#include "tools/sounds/Props.hpp"

#include <cmath>
#include <numbers>

float ToHertz(int key)
{
    return 440 * std::exp2(static_cast<float>(key - 69) / 12);
}

Wave Knock(float hertz)
{
    return Struck(hertz, {{1, 1, 0.03f}, {2.57f, 0.5f, 0.015f}, {4.93f, 0.25f, 0.008f}})
        .Add(Click(hertz * 4, 0.004f), 0, 0.5f);
}

Wave Thud(float hertz, float half)
{
    return Tone(half * 8, {{0, hertz * 2.4f}, {0.025f, hertz * 1.3f}, {0.12f, hertz}})
        .Strike(half, 0.002f)
        .Add(Noise(0.15f).Low(hertz * 6).Strike(0.015f), 0, 0.7f);
}

Wave Blow(float hertz, float half)
{
    const auto drop = [&](float ratio) {
        const float at = hertz * ratio;
        return Tone(half * 6, {{0, at * 1.9f}, {0.02f, at * 1.2f}, {0.09f, at}}, Timbre::Triangle)
            .Strike(half * 0.7f, 0.002f);
    };
    return Thud(hertz, half)
        .Times(0.45f)
        .Add(drop(4), 0, 0.8f)
        .Add(drop(6.1f), 0, 0.45f)
        .Add(Noise(half * 6).Band(hertz * 9, 0.8f).Strike(half * 0.4f, 0.001f), 0, 1.1f);
}

Wave Click(float hertz, float half)
{
    return Noise(half * 9).Band(hertz, 1.5f).Strike(half, 0.0005f).Times(2);
}

Wave Whoosh(float seconds, float low, float high)
{
    const float middle = seconds * 0.45f;
    return Noise(seconds)
        .Band({{0, low}, {middle, high}, {seconds, low * 1.2f}}, 2.2f)
        .Shape({{0, 0}, {middle * 0.6f, 0.35f}, {middle, 1}, {seconds * 0.65f, 0.4f}, {seconds, 0}});
}

Wave Marimba(int key)
{
    return Struck(ToHertz(key), {{1, 1, 0.11f}, {3.93f, 0.3f, 0.03f}, {9.6f, 0.1f, 0.012f}})
        .Add(Click(900, 0.004f), 0, 0.25f);
}

Wave Bell(int key)
{
    return Struck(ToHertz(key), {{1, 0.7f, 0.3f},
                                 {2, 0.6f, 0.24f},
                                 {2.41f, 0.3f, 0.2f},
                                 {3.01f, 0.25f, 0.16f},
                                 {4.52f, 0.15f, 0.1f},
                                 {5.43f, 0.1f, 0.07f}});
}

Wave Coins(int count, float seconds)
{
    return Scatter(count, seconds, [] {
        return Struck(Chance(2900, 4300),
                      {{1, 1, 0.05f}, {1.47f, 0.7f, 0.04f}, {2.09f, 0.45f, 0.03f}, {2.56f, 0.2f, 0.02f}})
            .Add(Click(5000, 0.002f), 0, 0.4f);
    });
}

Wave Strum(std::initializer_list<int> keys, float gap, float seconds, float softness)
{
    Wave chord;
    float at = 0;
    for (const int key : keys)
    {
        chord.Add(Pluck(seconds, ToHertz(key), softness), at);
        at += gap * Chance(0.85f, 1.15f);
    }
    return chord;
}

Wave Scatter(int count, float seconds, Wave (*make)())
{
    Wave wave;
    for (int i = 0; i < count; ++i)
        wave.Add(make(), Chance(0, seconds), Chance(0.4f, 1));
    return wave;
}

Wave Loop(const Wave& wave, float overlap)
{
    const auto shared = static_cast<std::size_t>(overlap * Rate);
    Wave loop = wave;
    loop.samples.resize(wave.samples.size() - shared);
    for (std::size_t i = 0; i < shared; ++i)
    {
        const float part = static_cast<float>(i) / static_cast<float>(shared) * std::numbers::pi_v<float> / 2;
        loop.samples[i] = std::sin(part) * wave.samples[i] + std::cos(part) * wave.samples[loop.samples.size() + i];
    }
    return loop;
}
