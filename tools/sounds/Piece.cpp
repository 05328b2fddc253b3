#include "tools/sounds/Piece.hpp"

#include "tools/sounds/Measures.hpp"

#include <cmath>
#include <cstdlib>
#include <numbers>
#include <sstream>

Piece::Piece(float beatsPerMinute, int beatsInBar, int bars) : _beat(60 / beatsPerMinute), _beatsInBar(beatsInBar)
{
    _sides.fill(Wave(ToSeconds(static_cast<float>(beatsInBar * bars))));
}

void Piece::Add(const Wave& wave, float beat, float volume, float side)
{
    const std::size_t length = _sides[0].samples.size();
    const auto start = static_cast<std::size_t>(std::max(ToSeconds(beat), 0.0f) * Rate);
    const float angle = (side + 1) * std::numbers::pi_v<float> / 4;
    const float left = volume * std::cos(angle), right = volume * std::sin(angle);
    for (std::size_t i = 0; i < wave.samples.size(); ++i)
    {
        const std::size_t at = (start + i) % length;
        _sides[0].samples[at] += left * wave.samples[i];
        _sides[1].samples[at] += right * wave.samples[i];
    }
}

std::array<Wave, 2> Piece::Finish(float loudness, float room) const
{
    std::array<Wave, 2> sides = _sides;
    for (int side = 0; side < 2; ++side)
    {
        // The second time round, the room still rings from the first.
        std::vector<float>& samples = sides[static_cast<std::size_t>(side)].samples;
        const std::size_t length = samples.size();
        samples.resize(2 * length);
        std::copy_n(samples.begin(), length, samples.begin() + static_cast<std::ptrdiff_t>(length));
        sides[static_cast<std::size_t>(side)].High(45).Room(1.3f, room, side);
        samples.assign(samples.begin() + static_cast<std::ptrdiff_t>(length),
                       samples.begin() + static_cast<std::ptrdiff_t>(2 * length));
    }
    const float louder = std::pow(10.0f, (loudness - MeasureLoudness(sides).whole) / 20);
    for (Wave& side : sides)
        side.Times(louder).Limit();
    return sides;
}

std::vector<Note> ReadMelody(std::string_view text, float fromBeat)
{
    constexpr std::string_view Names = "C D EF G A B";
    std::vector<Note> notes;
    std::istringstream in{std::string(text)};
    for (std::string word; in >> word;)
    {
        const std::size_t colon = word.find(':');
        const float beats = std::strtof(word.c_str() + colon + 1, nullptr);
        if (word[0] != '-')
        {
            const int key = static_cast<int>(Names.find(word[0])) + (word[1] == '#') + 12 * (word[colon - 1] - '0' + 1);
            notes.push_back({fromBeat, beats, key});
        }
        fromBeat += beats;
    }
    return notes;
}
