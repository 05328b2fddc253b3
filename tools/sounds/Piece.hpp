// A piece of music on its way to a file: the band plays into it, beat by beat. In one that loops, what still rings at
// its end goes on at its beginning.
#pragma once

#include "tools/sounds/Wave.hpp"

#include <array>
#include <string_view>
#include <vector>

class Piece
{
public:
    Piece(float beatsPerMinute, int beatsInBar, int bars);

    int GetBeatsInBar() const { return _beatsInBar; }
    float ToSeconds(float beats) const { return beats * _beat; }
    // `side` from -1, all left, to 1.
    void Add(const Wave& wave, float beat, float volume, float side);
    // Left and right, in a room, as loud as asked for.
    std::array<Wave, 2> Finish(float loudness, float room) const;

private:
    float _beat; // seconds
    int _beatsInBar;
    std::array<Wave, 2> _sides;
};

// A melody is written as "D5:1.5 F#4:.5 -:2": keys, or a pause, each with its beats.
struct Note
{
    float beat = 0, beats = 0;
    int key = 0;
};
std::vector<Note> ReadMelody(std::string_view text, float fromBeat);
