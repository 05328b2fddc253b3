// Buttons, popups and rewards: small wooden and plucked sounds, never sharp, since they are heard all day.
#include "tools/sounds/Props.hpp"
#include "tools/sounds/Recipes.hpp"

namespace
{
constexpr Recipe ScreenRecipes[] = {
    {"ui-tap", -25,
     [] {
         return Marimba(79).Add(Knock(420), 0, 0.6f);
     }},
    {"ui-open", -27,
     [] {
         return Whoosh(0.16f, 500, 1600).Times(0.25f).Add(Marimba(67), 0.02f).Add(Marimba(74), 0.08f);
     }},
    {"ui-close", -28,
     [] {
         return Whoosh(0.14f, 400, 1100).Times(0.25f).Add(Marimba(74), 0.01f, 0.8f).Add(Marimba(67), 0.07f);
     }},
    {"ui-denied", -25,
     [] {
         return Knock(370).Add(Blow(110, 0.02f), 0, 0.5f).Add(Knock(311), 0.1f).Low(2200);
     }},
    {"ui-count", -28,
     [] {
         return Marimba(86).Add(Click(3000, 0.003f), 0, 0.2f);
     }},
    // A leather tongue over a wooden pin.
    {"wheel-click", -25,
     [] {
         return Knock(720).Add(Click(2600, 0.003f), 0, 0.7f);
     }},
    // One coin of many: short, so that they can follow each other up the scale.
    {"coin-in", -24,
     [] {
         return Struck(ToHertz(74), {{1, 1, 0.024f}, {2.76f, 0.5f, 0.016f}, {5.4f, 0.3f, 0.008f}})
             .Add(Click(4200, 0.002f), 0, 0.5f);
     }},
    {"claim", -22,
     [] {
         return Marimba(74).Add(Marimba(79), 0.06f).Add(Marimba(83), 0.12f).Add(Coins(5, 0.18f), 0.1f, 0.22f);
     }},
    {"purchase", -20,
     [] {
         // A drawer springs open, and its bell rings.
         return Knock(240)
             .Add(Click(1800, 0.012f), 0.05f, 0.7f)
             .Add(Bell(86), 0.11f, 0.6f)
             .Add(Coins(9, 0.35f), 0.14f, 0.3f)
             .Room(0.3f, 0.12f);
     }},
    {"reward", -19,
     [] {
         return Strum({55, 62, 67, 71, 74, 79}, 0.035f, 1.4f, 0.25f)
             .Add(Bell(86), 0.22f, 0.3f)
             .Add(Coins(6, 0.3f), 0.25f, 0.1f)
             .Shape({{0, 1}, {0.9f, 0.8f}, {1.5f, 0}})
             .Room(0.5f, 0.15f);
     }},
    {"upgrade", -19,
     [] {
         // Two blows on an anvil, and it rises.
         const Wave anvil = Struck(1240, {{1, 1, 0.09f}, {1.62f, 0.7f, 0.07f}, {2.75f, 0.5f, 0.05f}});
         return Wave(anvil)
             .Add(anvil, 0.14f, 1.2f)
             .Add(Strum({67, 71, 74, 79, 83}, 0.05f, 1), 0.3f, 1.3f)
             .Shape({{0, 1}, {0.8f, 0.9f}, {1.3f, 0}})
             .Room(0.5f, 0.15f);
     }},
    {"level-up", -14,
     [] {
         // G, C and home again, with a tambourine.
         const Wave tambourine = Scatter(7, 0.03f, [] { return Click(Chance(6000, 9000), 0.02f); });
         return Strum({55, 59, 62, 67, 71}, 0.012f, 0.5f, 0.25f)
             .Add(Strum({60, 64, 67, 72, 76}, 0.012f, 0.5f, 0.25f), 0.2f)
             .Add(Strum({55, 62, 67, 71, 74, 79}, 0.028f, 1.8f, 0.2f), 0.4f, 1.2f)
             .Add(Bell(91), 0.58f, 0.25f)
             .Add(tambourine, 0, 0.25f)
             .Add(tambourine, 0.2f, 0.25f)
             .Add(tambourine, 0.4f, 0.4f)
             .Shape({{0, 1}, {1.3f, 0.8f}, {2.2f, 0}})
             .Room(0.7f, 0.18f);
     }},
    // Done: a run up to the chord, and out of the way of what it pays.
    {"mission", -16,
     [] {
         Wave run;
         float at = 0;
         for (const int key : {67, 74, 71, 79, 74, 83})
             run.Add(Pluck(0.3f, ToHertz(key), 0.1f, 0.8f), at, 0.8f), at += 0.065f;
         return run.Add(Strum({55, 62, 67, 71, 79}, 0.014f, 1.2f, 0.2f), at, 1.3f)
             .Add(Bell(91), at + 0.06f, 0.25f)
             .Shape({{0, 1}, {at + 0.5f, 0.8f}, {at + 1.1f, 0}})
             .Room(0.5f, 0.15f);
     }},
    {"jingle", -17,
     [] {
         // A banjo runs up to the chord that everyone waits for.
         Wave roll;
         float at = 0;
         for (const int key : {67, 71, 74, 79, 71, 74, 79, 83, 76, 79, 84, 88, 78, 81, 86, 90})
             roll.Add(Pluck(0.35f, ToHertz(key), 0.1f, 0.8f), at, 0.8f), at += 0.105f;
         return roll.Add(Strum({55, 59, 62, 67, 71, 79}, 0.02f, 2, 0.2f), at, 1.4f)
             .Add(Bell(91), at, 0.3f)
             .Shape({{0, 1}, {at + 0.9f, 0.8f}, {at + 1.8f, 0}})
             .Room(0.7f, 0.18f);
     }},
    {"coins", -17,
     [] {
         return Coins(8, 0.28f);
     }},
};
} // namespace

std::span<const Recipe> ScreenSounds()
{
    return ScreenRecipes;
}
