// Who plays. Each is given what to play from which bar on, how loud and from which side.
#pragma once

#include "tools/sounds/Piece.hpp"

struct Part
{
    int bar = 0;
    float volume = 1;
    float side = 0;
};

// A guitar plays one chord a bar ("G Em C/D": two in the third) by a pattern of its right hand: one word for each of
// the equal steps of a bar, with all strings that are plucked in it. 1 is the highest string; R and r are the root of
// the chord and the other bass note.
struct Picking
{
    std::string_view pattern;
    float softness = 0.5f;
    int capo = 0; // semitones higher
    float ring = 2.5f;
};
void PlayGuitar(Piece& piece, std::string_view chords, const Picking& picking, const Part& part);

enum class Lead
{
    Harmonica,
    Whistle,
    Twang, // an electric guitar, low on its strings
    Hum,   // an old man and his brother
    Chime, // small bells
    Wood   // a marimba
};
void PlayLead(Piece& piece, Lead lead, std::string_view melody, const Part& part);

// What is beaten, in patterns as the guitar's, for so many bars: k a foot on boards, s a shaker, c and C the hooves of
// a horse, t a low drum, h hands.
void PlayBeat(Piece& piece, std::string_view pattern, int bars, const Part& part);
