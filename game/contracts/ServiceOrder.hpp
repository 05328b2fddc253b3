// When a service of the player's scope initialises: lower ones first, and those of one order as they are bound. Whoever
// states none comes at 0.
#pragma once

namespace ServiceOrder
{
constexpr int NewRecord = -9;   // what fills a record that has just begun
constexpr int Possessions = -8; // what reads the record and is asked by all others: experience, bags, yards, buildings
constexpr int Unlocks = 1;      // what opens with levels and missions: features, skills, shop, daily tasks
constexpr int Stats = 2;        // what adds up all of the above
constexpr int Crafters = 3;     // their speed is a stat
constexpr int TrackedRecipe = 4;
constexpr int Journey = 5; // missions count what has happened until now
constexpr int Last = 100;  // what adds the last of the steps into play: payments of earlier runs
} // namespace ServiceOrder
