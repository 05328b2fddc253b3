// What several sounds have in common: wood, metal, air and strings at hand.
#pragma once

#include "tools/sounds/Sources.hpp"

// Keys of a piano: 60 is the middle C. What has a pitch keeps to the scale of G, as the music does.
float ToHertz(int key);

Wave Knock(float hertz);             // on wood
Wave Thud(float hertz, float half);  // something heavy on the ground
Wave Blow(float hertz, float half);  // the same, with the overtones by which a phone says how heavy it is
Wave Click(float hertz, float half); // a short burst of air around that pitch
Wave Whoosh(float seconds, float low, float high);
Wave Marimba(int key);
Wave Bell(int key);
Wave Coins(int count, float seconds);
// One string after the other.
Wave Strum(std::initializer_list<int> keys, float gap, float seconds, float softness = 0.4f);
// Many small sounds at any time within those seconds, each a little unlike the others.
Wave Scatter(int count, float seconds, Wave (*make)());
// Lets its end run into its beginning.
Wave Loop(const Wave& wave, float overlap);
