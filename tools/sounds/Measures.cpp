#include "tools/sounds/Measures.hpp"

#include <algorithm>
#include <cmath>
#include <complex>
#include <numbers>
#include <numeric>

namespace
{
constexpr double Pi = std::numbers::pi;
constexpr std::size_t Window = 4096;

struct Biquad
{
    double b0, b1, b2, a1, a2;

    void Run(std::vector<float>& samples) const
    {
        double first = 0, second = 0;
        for (float& sample : samples)
        {
            const double in = sample;
            const double out = b0 * in + first;
            first = b1 * in - a1 * out + second;
            second = b2 * in - a2 * out;
            sample = static_cast<float>(out);
        }
    }
};

// What ITU-R BS.1770 lets an ear hear: less bass, and more of what the head reflects.
Wave Hear(Wave wave)
{
    {
        const double k = std::tan(Pi * 1681.97445 / Rate), quality = 0.70717524, high = std::pow(10, 3.99984385 / 20);
        const double band = std::pow(high, 0.49966677), sum = 1 + k / quality + k * k;
        Biquad{(high + band * k / quality + k * k) / sum, 2 * (k * k - high) / sum,
               (high - band * k / quality + k * k) / sum, 2 * (k * k - 1) / sum, (1 - k / quality + k * k) / sum}
            .Run(wave.samples);
    }
    const double k = std::tan(Pi * 38.1354709 / Rate), quality = 0.50032704, sum = 1 + k / quality + k * k;
    Biquad{1, -2, 1, 2 * (k * k - 1) / sum, (1 - k / quality + k * k) / sum}.Run(wave.samples);
    return wave;
}

float ToLufs(double power)
{
    return static_cast<float>(-0.691 + 10 * std::log10(power + 1e-12));
}

void Transform(std::vector<std::complex<float>>& values)
{
    const std::size_t size = values.size();
    for (std::size_t i = 1, j = 0; i < size; ++i)
    {
        std::size_t bit = size / 2;
        for (; j & bit; bit /= 2)
            j ^= bit;
        j ^= bit;
        if (i < j)
            std::swap(values[i], values[j]);
    }
    for (std::size_t part = 2; part <= size; part *= 2)
    {
        const auto turn = std::polar(1.0f, static_cast<float>(-2 * Pi) / static_cast<float>(part));
        for (std::size_t from = 0; from < size; from += part)
        {
            std::complex<float> turned(1);
            for (std::size_t i = from; i < from + part / 2; ++i, turned *= turn)
            {
                const auto odd = values[i + part / 2] * turned;
                values[i + part / 2] = values[i] - odd;
                values[i] += odd;
            }
        }
    }
}

// Its energy by frequency, around that sample.
std::vector<float> GetSpectrum(const Wave& wave, std::ptrdiff_t middle)
{
    std::vector<std::complex<float>> values(Window);
    for (std::size_t i = 0; i < Window; ++i)
    {
        const std::ptrdiff_t at = middle + static_cast<std::ptrdiff_t>(i) - static_cast<std::ptrdiff_t>(Window / 2);
        const auto part = static_cast<float>(0.5 - 0.5 * std::cos(2 * Pi * static_cast<double>(i) / Window));
        if (at >= 0 && at < static_cast<std::ptrdiff_t>(wave.samples.size()))
            values[i] = part * wave.samples[static_cast<std::size_t>(at)];
    }
    Transform(values);
    std::vector<float> energy(Window / 2);
    std::transform(values.begin(), values.begin() + Window / 2, energy.begin(),
                   [](const std::complex<float>& value) { return std::norm(value); });
    return energy;
}
} // namespace

Loudness MeasureLoudness(std::span<const Wave> channels)
{
    constexpr std::size_t Block = Rate * 4 / 10, Step = Rate / 10;
    std::vector<Wave> heard;
    for (const Wave& channel : channels)
        heard.push_back(Hear(channel));
    std::vector<double> powers;
    for (std::size_t from = 0; from == 0 || from + Block <= heard[0].samples.size(); from += Step)
    {
        double sum = 0;
        for (const Wave& channel : heard)
            for (std::size_t i = from; i < std::min(from + Block, channel.samples.size()); ++i)
                sum += channel.samples[i] * channel.samples[i];
        powers.push_back(sum / Block);
    }
    const auto mean = [&](float least) {
        double sum = 0, count = 1e-9;
        for (const double power : powers)
            if (ToLufs(power) > least)
                sum += power, ++count;
        return ToLufs(sum / count);
    };
    return {mean(mean(-70) - 10), ToLufs(*std::max_element(powers.begin(), powers.end()))};
}

Wave OnPhone(Wave wave)
{
    wave.High(350, 0.54f).High(350, 1.31f); // together as steep as 24 dB an octave, and flat above
    return wave;
}

float MeasureBrightness(const Wave& wave)
{
    std::vector<double> sums(Window / 2);
    for (std::size_t at = 0; at < wave.samples.size(); at += Window / 2)
    {
        const std::vector<float> energy = GetSpectrum(wave, static_cast<std::ptrdiff_t>(at));
        std::transform(energy.begin(), energy.end(), sums.begin(), sums.begin(), std::plus<double>());
    }
    std::partial_sum(sums.begin(), sums.end(), sums.begin());
    const auto half = std::lower_bound(sums.begin(), sums.end(), sums.back() / 2) - sums.begin();
    return static_cast<float>(half) * Rate / Window;
}

Bitmap DrawWave(const Wave& wave, int width, int height)
{
    const int outline = height / 4;
    const int pitches = height - outline;
    Bitmap picture(width, height, {20, 14, 24, 255});
    for (int x = 0; x < width; ++x)
    {
        const std::size_t from = wave.samples.size() * static_cast<std::size_t>(x) / static_cast<std::size_t>(width);
        const std::size_t to = wave.samples.size() * static_cast<std::size_t>(x + 1) / static_cast<std::size_t>(width);
        const std::vector<float> energy = GetSpectrum(wave, static_cast<std::ptrdiff_t>((from + to) / 2));
        for (int y = 0; y < pitches; ++y)
        {
            const float hertz = 50 * std::pow(240.0f, 1 - static_cast<float>(y) / static_cast<float>(pitches));
            const auto place = static_cast<std::size_t>(hertz * Window / Rate);
            const float decibels = 10 * std::log10(energy[place] + 1e-9f);
            const float light = std::clamp((decibels + 15) / 70, 0.0f, 1.0f);
            picture.At(x, y) = {static_cast<std::uint8_t>(255 * std::min(light * 1.6f, 1.0f)),
                                static_cast<std::uint8_t>(240 * light * light),
                                static_cast<std::uint8_t>(60 + 60 * std::sin(light * 6)), 255};
        }
        float peak = 0;
        for (std::size_t i = from; i < to; ++i)
            peak = std::max(peak, std::abs(wave.samples[i]));
        const int reach = static_cast<int>(std::min(peak, 1.0f) * static_cast<float>(outline) / 2);
        for (int y = -reach; y <= reach; ++y)
            picture.At(x, std::min(pitches + outline / 2 + y, height - 1)) = {140, 220, 160, 255};
    }
    return picture;
}
