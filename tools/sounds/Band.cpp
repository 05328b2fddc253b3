#include "tools/sounds/Band.hpp"

#include "tools/sounds/Props.hpp"

#include <array>
#include <cmath>
#include <numbers>
#include <sstream>
#include <stdexcept>
#include <string>

namespace
{
std::vector<std::string> Split(std::string_view text)
{
    std::istringstream in{std::string(text)};
    std::vector<std::string> words;
    for (std::string word; in >> word;)
        words.push_back(word);
    return words;
}

// --- the guitar

struct Chord
{
    std::string_view name;
    std::array<int, 6> frets; // from the highest string to the lowest
    int root, other;          // strings of the thumb
};
constexpr std::array<int, 6> OpenStrings = {64, 59, 55, 50, 45, 40};
constexpr Chord Chords[] = {
    {"G", {3, 3, 0, 0, 2, 3}, 6, 4},  {"C", {0, 1, 0, 2, 3, 3}, 5, 4},  {"D", {2, 3, 2, 0, 0, 2}, 4, 5},
    {"Em", {0, 0, 0, 2, 2, 0}, 6, 4}, {"Am", {0, 1, 2, 2, 0, 0}, 5, 4}, {"A", {0, 2, 2, 2, 0, 0}, 5, 4},
    {"Bm", {2, 3, 4, 4, 2, 2}, 5, 4}, {"F", {1, 1, 2, 3, 3, 1}, 6, 4},  {"E", {0, 0, 1, 2, 2, 0}, 6, 4},
    {"Dm", {1, 3, 2, 0, 0, 1}, 4, 5},
};

const Chord& FindChord(std::string_view name)
{
    for (const Chord& chord : Chords)
        if (chord.name == name)
            return chord;
    throw std::invalid_argument("nobody can play the chord " + std::string(name));
}

struct Plucked
{
    float beat;
    int string;
    int key;
    float volume;
};

std::vector<Plucked> Pick(std::string_view chords, std::string_view pattern, int beatsInBar)
{
    const std::vector<std::string> steps = Split(pattern);
    std::vector<Plucked> plucked;
    int bar = 0;
    for (const std::string& word : Split(chords))
    {
        const std::size_t slash = word.find('/');
        for (std::size_t step = 0; step < steps.size(); ++step)
        {
            const bool isSecond = slash != std::string::npos && step >= steps.size() / 2;
            const Chord& chord = FindChord(isSecond ? word.substr(slash + 1) : word.substr(0, slash));
            const float beat = static_cast<float>(bar * beatsInBar) + static_cast<float>(step) *
                                                                          static_cast<float>(beatsInBar) /
                                                                          static_cast<float>(steps.size());
            for (const char finger : steps[step])
            {
                if (finger == '.')
                    continue;
                const int string = finger == 'R' ? chord.root : finger == 'r' ? chord.other : finger - '0';
                const auto place = static_cast<std::size_t>(string - 1);
                const bool isThumb = finger == 'R' || finger == 'r';
                plucked.push_back({beat, string, OpenStrings[place] + chord.frets[place],
                                   (isThumb ? 1.0f : 0.75f) * (step == 0 ? 1.15f : 1)});
            }
        }
        ++bar;
    }
    return plucked;
}

// --- the leads

// The pitch slides up to its note, and swings once it is held.
Contour Sing(int from, int key, float seconds, float slide, float swing)
{
    std::vector<Vector2> points;
    for (float time = 0; time < seconds; time += 0.01f)
    {
        const float way = std::min(time / slide, 1.0f);
        const float held = std::clamp((time - 0.25f) / 0.3f, 0.0f, 1.0f);
        const float semitones = static_cast<float>(from - key) * (1 - way) * (1 - way) +
                                swing * held * std::sin(2 * std::numbers::pi_v<float> * 5.3f * time);
        points.push_back({time, ToHertz(key) * std::exp2(semitones / 12)});
    }
    return Contour(std::move(points));
}

Wave PlayNote(Lead lead, int last, int key, float seconds)
{
    const Contour breath = {{0, 0}, {0.06f, 1}, {seconds * 0.7f, 0.85f}, {seconds, 0}};
    switch (lead)
    {
    case Lead::Harmonica:
    {
        // Two reeds, never quite the same, in cupped hands.
        const Contour pitch = Sing(key - 1, key, seconds, 0.07f, 0.12f);
        const Wave reeds =
            Tone(seconds, pitch, Timbre::Saw).Add(Tone(seconds, ToHertz(key) * 1.004f, Timbre::Saw), 0, 0.5f);
        return Mouth(reeds, {{ToHertz(key), 0.3f, 1}, {1150, 0.7f, 1.5f}, {2300, 0.6f, 2}}).Low(4200).Shape(breath);
    }
    case Lead::Whistle:
    {
        const Contour pitch = Sing(last, key, seconds, 0.09f, 0.25f);
        return Tone(seconds, pitch).Add(Noise(seconds).Band(pitch, 9), 0, 0.12f).Shape(breath);
    }
    case Lead::Twang:
        return Pluck(seconds + 0.8f, ToHertz(key), 0.15f, 3)
            .Drive(1.5f)
            .Low(3200)
            .Shape({{0, 1}, {seconds, 0.9f}, {seconds + 0.15f, 0}});
    case Lead::Hum:
    {
        const Contour low = Sing(last - 12, key - 12, seconds, 0.12f, 0.15f);
        const Contour high = Sing(last, key, seconds, 0.15f, 0.2f);
        return Mouth(Throat(seconds, low, 0.06f, 0.02f).Add(Throat(seconds, high, 0.06f, 0.02f), 0, 0.35f),
                     {{270, 1, 2}, {950, 0.15f, 4}, {2200, 0.04f, 4}})
            .Shape({{0, 0}, {0.1f, 1}, {seconds * 0.8f, 0.8f}, {seconds, 0}});
    }
    case Lead::Chime:
        return Bell(key).Times(0.7f);
    case Lead::Wood:
        return Marimba(key);
    }
    return Wave();
}

// --- what is beaten

Wave Beat(char what)
{
    switch (what)
    {
    case 'k':
        return Thud(72, 0.035f).Add(Knock(130), 0, 0.25f);
    case 's':
        return Noise(0.12f).High(5200).Strike(0.014f, 0.02f).Times(0.35f);
    case 'c':
        return Knock(560).Low(2600).Times(0.5f);
    case 'C':
        return Knock(700).Low(2800).Times(0.5f);
    case 't':
        return Thud(88, 0.07f);
    case 'h':
        return Click(1300, 0.012f).Add(Click(1500, 0.014f), 0.011f, 0.8f);
    default:
        throw std::invalid_argument(std::string("nobody beats ") + what);
    }
}
} // namespace

void PlayGuitar(Piece& piece, std::string_view chords, const Picking& picking, const Part& part)
{
    const std::vector<Plucked> plucked = Pick(chords, picking.pattern, piece.GetBeatsInBar());
    const auto start = static_cast<float>(part.bar * piece.GetBeatsInBar());
    for (auto note = plucked.begin(); note != plucked.end(); ++note)
    {
        // It rings until the same string is plucked again.
        const auto next =
            std::find_if(note + 1, plucked.end(), [&](const Plucked& other) { return other.string == note->string; });
        const float seconds =
            next == plucked.end() ? picking.ring : std::min(piece.ToSeconds(next->beat - note->beat), picking.ring);
        Wave string = Pluck(seconds + 0.04f, ToHertz(note->key + picking.capo), picking.softness, picking.ring)
                          .Shape({{0, 1}, {seconds, 1}, {seconds + 0.04f, 0}});
        const Wave bare = string;
        string.Add(Wave(bare).Band(108, 4), 0, 0.8f).Add(Wave(bare).Band(220, 4), 0, 0.5f).Low(7000); // the body
        piece.Add(string, start + note->beat + Chance(0, 0.015f), part.volume * note->volume * Chance(0.88f, 1),
                  part.side);
    }
}

void PlayLead(Piece& piece, Lead lead, std::string_view melody, const Part& part)
{
    int last = 0;
    for (const Note& note : ReadMelody(melody, static_cast<float>(part.bar * piece.GetBeatsInBar())))
    {
        const float seconds = piece.ToSeconds(note.beats) * 0.96f;
        piece.Add(PlayNote(lead, last ? last : note.key - 2, note.key, seconds), note.beat, part.volume, part.side);
        last = note.key;
    }
}

void PlayBeat(Piece& piece, std::string_view pattern, int bars, const Part& part)
{
    const std::vector<std::string> steps = Split(pattern);
    const auto beats = static_cast<float>(piece.GetBeatsInBar());
    for (int bar = 0; bar < bars; ++bar)
        for (std::size_t step = 0; step < steps.size(); ++step)
            for (const char what : steps[step])
                if (what != '.')
                    piece.Add(Beat(what),
                              beats * (static_cast<float>(part.bar + bar) +
                                       static_cast<float>(step) / static_cast<float>(steps.size())),
                              part.volume * Chance(0.75f, 1), part.side);
}
