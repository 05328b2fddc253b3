#include "tools/sounds/Wave.hpp"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

float Contour::At(float seconds) const
{
    const auto next = std::upper_bound(_points.begin(), _points.end(), seconds,
                                       [](float time, Vector2 point) { return time < point.x; });
    if (next == _points.begin())
        return next->y;
    if (next == _points.end())
        return _points.back().y;
    const Vector2 last = *(next - 1);
    return last.y + (next->y - last.y) * (seconds - last.x) / (next->x - last.x);
}

float Wave::GetPeak() const
{
    float peak = 0;
    for (const float sample : samples)
        peak = std::max(peak, std::abs(sample));
    return peak;
}

// --- volume

Wave& Wave::Times(float volume)
{
    for (float& sample : samples)
        sample *= volume;
    return *this;
}

Wave& Wave::Shape(const Contour& volume)
{
    for (std::size_t i = 0; i < samples.size(); ++i)
        samples[i] *= volume.At(static_cast<float>(i) / Rate);
    return *this;
}

Wave& Wave::Strike(float half, float attack)
{
    for (std::size_t i = 0; i < samples.size(); ++i)
    {
        const float time = static_cast<float>(i) / Rate;
        samples[i] *= time < attack ? time / attack : std::exp2((attack - time) / half);
    }
    return *this;
}

Wave& Wave::Drive(float before)
{
    for (float& sample : samples)
        sample = std::tanh(sample * before);
    return *this;
}

Wave& Wave::Limit()
{
    constexpr float Free = 0.5f, Most = 0.88f;
    for (float& sample : samples)
        if (const float over = std::abs(sample) - Free; over > 0)
            sample = std::copysign(Free + (Most - Free) * std::tanh(over / (Most - Free)), sample);
    return *this;
}

// --- filters

// A state-variable filter, which stays calm while its frequency moves. `pick` chooses from what it gives.
template <class Pick>
Wave& Wave::Filter(const Contour& hertz, float sharpness, Pick pick)
{
    constexpr std::size_t Steady = 16; // samples between two looks at the contour
    const float damping = 1 / sharpness;
    float tuning = 0, share = 0;
    float first = 0, second = 0;
    for (std::size_t i = 0; i < samples.size(); ++i)
    {
        if (i % Steady == 0)
        {
            const float pitch = std::clamp(hertz.At(static_cast<float>(i) / Rate), 10.0f, 0.45f * Rate);
            tuning = std::tan(std::numbers::pi_v<float> * pitch / Rate);
            share = 1 / (1 + tuning * (tuning + damping));
        }
        const float in = samples[i];
        const float band = share * (first + tuning * (in - second));
        const float low = second + tuning * band;
        first = 2 * band - first;
        second = 2 * low - second;
        samples[i] = pick(low, damping * band, in - damping * band - low);
    }
    return *this;
}

Wave& Wave::Low(const Contour& hertz, float sharpness)
{
    return Filter(hertz, sharpness, [](float low, float, float) { return low; });
}

Wave& Wave::High(const Contour& hertz, float sharpness)
{
    return Filter(hertz, sharpness, [](float, float, float high) { return high; });
}

Wave& Wave::Band(const Contour& hertz, float sharpness)
{
    return Filter(hertz, sharpness, [](float, float band, float) { return band; });
}

// --- mixing

Wave& Wave::Add(const Wave& other, float at, float volume)
{
    const auto start = static_cast<std::size_t>(at * Rate);
    samples.resize(std::max(samples.size(), start + other.samples.size()));
    for (std::size_t i = 0; i < other.samples.size(); ++i)
        samples[start + i] += other.samples[i] * volume;
    return *this;
}

// Eight echoes that feed each other, each a little duller every time round.
Wave& Wave::Room(float seconds, float volume, int place)
{
    constexpr std::array<int, 8> Ways = {1123, 1297, 1511, 1733, 1951, 2237, 2579, 2969}; // samples, without a factor
    struct Echo
    {
        std::vector<float> line;
        std::size_t at = 0;
        float kept = 0, dull = 0;
    };
    std::array<Echo, 8> echoes;
    for (std::size_t i = 0; i < echoes.size(); ++i)
    {
        const int way = Ways[i] + place * (i % 2 ? 61 : -47);
        echoes[i].line.resize(static_cast<std::size_t>(way));
        echoes[i].kept = std::pow(10.0f, -3 * static_cast<float>(way) / (seconds * Rate));
    }
    samples.resize(samples.size() + static_cast<std::size_t>(seconds * Rate));
    for (float& sample : samples)
    {
        float sum = 0;
        for (Echo& echo : echoes)
            sum += echo.line[echo.at];
        for (Echo& echo : echoes)
        {
            const float back = echo.line[echo.at] - sum / 4;
            echo.dull += 0.6f * (back - echo.dull);
            echo.line[echo.at] = sample + echo.dull * echo.kept;
            echo.at = (echo.at + 1) % echo.line.size();
        }
        sample += sum * volume / 4;
    }
    return *this;
}

Wave& Wave::Trim()
{
    constexpr float Silence = 0.001f;
    constexpr std::size_t Edge = Rate / 250;
    High(55);
    const auto last = std::find_if(samples.rbegin(), samples.rend(),
                                   [limit = GetPeak() * Silence](float sample) { return std::abs(sample) > limit; });
    samples.erase(last.base(), samples.end());
    for (std::size_t i = 0; i < std::min(Edge, samples.size() / 2); ++i)
    {
        const float part = static_cast<float>(i) / Edge;
        samples[samples.size() - 1 - i] *= part;
        samples[i] *= std::min(part * 8, 1.0f);
    }
    return *this;
}
