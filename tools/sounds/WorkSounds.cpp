// What a rancher does all day: rope, axe, pickaxe, saddle, and what he gets for it.
#include "tools/sounds/Props.hpp"
#include "tools/sounds/Recipes.hpp"

namespace
{
Wave Crumbs()
{
    return Click(Chance(900, 3200), Chance(0.002f, 0.007f));
}
// Leather and rope that give a little, fibre by fibre.
Wave Creak(float seconds, float from, float to)
{
    return Mouth(Throat(seconds, {{0, from}, {seconds, to}}, 0.6f, 0.02f), {{620, 1}, {1340, 0.7f}, {2300, 0.3f}})
        .Shape({{0, 0}, {seconds * 0.2f, 1}, {seconds * 0.7f, 0.7f}, {seconds, 0}});
}

constexpr Recipe WorkRecipes[] = {
    // As long as one turn of the loop.
    {"lasso-spin", -27,
     [] {
         return Whoosh(0.4f, 240, 900);
     }},
    {"lasso-throw", -19, [] { return Whoosh(0.5f, 300, 1900).Add(Whoosh(0.3f, 900, 3200), 0.08f, 0.25f); }, false, 3},
    {"lasso-caught", -16,
     [] {
         return Click(1500, 0.006f)
             .Add(Blow(130, 0.035f), 0.01f)
             .Add(Creak(0.22f, 90, 210), 0.03f, 0.5f)
             .Add(Pluck(0.5f, ToHertz(43), 0.8f, 1), 0.02f, 1.2f);
     }},
    // The rope while somebody pulls at its other end.
    {"strain", -25,
     [] { return Creak(Some(0.3f), Some(80), Some(150)).Add(Pluck(0.3f, Some(ToHertz(38)), 0.9f, 0.5f), 0.05f, 0.5f); },
     false, 4},
    {"lasso-broken", -19,
     [] {
         return Creak(0.1f, 160, 320)
             .Add(Click(2600, 0.007f), 0.09f, 1.6f)
             .Add(Whoosh(0.25f, 700, 2200), 0.09f, 0.5f)
             .Add(Tone(0.35f, {{0, 196}, {0.3f, 98}}, Timbre::Triangle).Strike(0.06f), 0.09f, 0.4f);
     }},
    {"axe-hit", -19,
     [] {
         return Knock(Some(390))
             .Add(Knock(Some(210)), 0, 0.4f)
             .Add(Blow(Some(95), 0.03f), 0, 0.8f)
             .Add(Click(1300, 0.008f), 0, 0.9f)
             .Add(Scatter(9, 0.12f, Crumbs), 0.03f, 0.18f);
     },
     false, 4},
    // It creaks, rushes down and lies there; the blow is 0.56 s after the last one of the axe.
    {"felled", -16,
     [] {
         return Creak(0.34f, 70, 130)
             .Add(Whoosh(0.42f, 500, 2300), 0.2f, 0.6f)
             .Add(Blow(85, 0.07f), 0.56f, 1.4f)
             .Add(Scatter(30, 0.3f, [] { return Click(Chance(1800, 4800), Chance(0.004f, 0.012f)); }), 0.54f, 0.35f);
     },
     false, 3},
    {"pick-hit", -18,
     [] {
         return Struck(Some(1730), {{1, 0.6f, 0.035f}, {1.83f, 0.5f, 0.03f}, {2.71f, 0.35f, 0.02f}})
             .Add(Click(2400, 0.006f), 0, 1.2f)
             .Add(Blow(120, 0.025f), 0, 0.9f)
             .Add(Scatter(12, 0.2f, Crumbs), 0.04f, 0.2f);
     },
     false, 4},
    {"hammer", -18,
     [] {
         return Struck(1180 * Chance(0.97f, 1.03f),
                       {{1, 0.8f, 0.11f}, {1.62f, 0.6f, 0.08f}, {2.75f, 0.4f, 0.05f}, {4.1f, 0.2f, 0.03f}})
             .Add(Click(3000, 0.004f), 0, 0.8f)
             .Add(Blow(160, 0.02f), 0, 0.5f);
     },
     false, 4},
    {"rustle", -24,
     [] {
         return Scatter(26, 0.32f, [] { return Click(Chance(2200, 5500), Chance(0.004f, 0.012f)); })
             .Add(Whoosh(0.35f, 1500, 3500), 0, 0.35f);
     },
     false, 3},
    {"gathered", -17,
     [] {
         return Marimba(67).Add(Marimba(74), 0.05f).Add(Marimba(79), 0.1f).Add(Knock(300), 0, 0.5f);
     }},
    {"item-landed", -26, [] { return Blow(150, 0.02f).Add(Scatter(5, 0.05f, Crumbs), 0.01f, 0.1f); }, false, 3},
    {"item-taken", -24,
     [] {
         // A cork in a bag.
         return Tone(0.09f, {{0, 380}, {0.06f, 880}}).Strike(0.025f, 0.004f).Add(Whoosh(0.12f, 600, 1500), 0, 0.3f);
     }},
    {"delivered", -16,
     [] {
         // A cowbell at the gate, and money.
         const Wave cowbell = Struck(587, {{1, 1, 0.05f}, {1.51f, 0.8f, 0.045f}, {2.68f, 0.3f, 0.02f}});
         return Wave(cowbell)
             .Add(cowbell, 0.13f, 0.7f)
             .Add(Coins(9, 0.35f), 0.16f, 0.35f)
             .Add(Marimba(79), 0.2f, 0.6f)
             .Add(Marimba(83), 0.27f, 0.6f);
     }},
    {"crafted", -19,
     [] {
         return Knock(320).Add(Knock(380), 0.11f).Add(Marimba(74), 0.24f).Add(Marimba(79), 0.31f).Room(0.3f, 0.1f);
     }},
    {"built", -17,
     [] {
         return Knock(260)
             .Add(Knock(240), 0.13f)
             .Add(Blow(80, 0.08f), 0.3f, 1.2f)
             .Add(Strum({55, 62, 67, 71, 79}, 0.03f, 1.2f), 0.36f, 1.1f)
             .Shape({{0, 1}, {1, 0.7f}, {1.5f, 0}})
             .Room(0.5f, 0.15f);
     }},
    {"chest-open", -19,
     [] {
         return Click(1900, 0.005f)
             .Add(Creak(0.3f, 75, 190), 0.03f, 0.8f)
             .Add(Knock(180), 0.3f)
             .Add(Strum({74, 79, 83, 86}, 0.04f, 0.9f, 0.2f), 0.3f, 0.8f)
             .Shape({{0, 1}, {0.8f, 0.7f}, {1.2f, 0}})
             .Room(0.4f, 0.15f);
     }},
    {"mount", -20,
     [] {
         return Creak(0.2f, 120, 80)
             .Times(0.6f)
             .Add(Blow(100, 0.04f), 0.16f)
             .Add(Coins(3, 0.08f), 0.2f, 0.12f) // spurs
             .Add(Creak(0.12f, 90, 140), 0.26f, 0.4f);
     },
     false, 2},
    {"dismount", -22,
     [] {
         return Creak(0.1f, 140, 90)
             .Times(0.4f)
             .Add(Blow(Some(130), 0.016f), 0.07f)
             .Add(Blow(Some(145), 0.014f), 0.12f, 0.7f)
             .Add(Coins(2, 0.04f), 0.08f, 0.08f);
     },
     false, 3},
    {"motor", -24,
     [] { return Blow(Some(78), 0.022f).Add(Noise(0.12f).Low(900).Strike(0.02f, 0.004f), 0, 1.2f).Drive(2); }, false,
     4},
    {"equip", -22,
     [] {
         return Creak(0.12f, 110, 170).Add(Click(1600, 0.006f), 0.1f).Add(Coins(2, 0.02f), 0.1f, 0.2f);
     }},
    {"sprint", -21,
     [] {
         return Whoosh(0.35f, 250, 1100)
             .Add(Blow(110, 0.025f), 0.02f)
             .Add(Blow(125, 0.025f), 0.13f)
             .Add(Blow(105, 0.025f), 0.22f, 0.8f);
     }},
    {"exhausted", -22,
     [] {
         const Wave out = Mouth(Noise(0.42f), {{720, 1, 3}, {1250, 0.6f, 3}, {2600, 0.25f, 3}})
                              .Shape({{0, 0}, {0.07f, 1}, {0.42f, 0}});
         const Wave in =
             Mouth(Noise(0.28f), {{1500, 0.5f, 3}, {2900, 0.4f, 3}}).Shape({{0, 0}, {0.2f, 0.6f}, {0.28f, 0}});
         return Wave(out).Add(in, 0.45f).Add(out, 0.76f, 0.8f);
     }},
    {"healed", -20,
     [] {
         return Marimba(67)
             .Add(Marimba(71), 0.08f)
             .Add(Marimba(74), 0.16f)
             .Add(Tone(0.8f, ToHertz(79), Timbre::Triangle).Shape({{0, 0}, {0.15f, 0.3f}, {0.8f, 0}}), 0.16f)
             .Room(0.5f, 0.2f);
     }},
    {"drink", -23,
     [] {
         const Wave gulp = Tone(0.1f, {{0, 340}, {0.09f, 690}}).Shape({{0, 0}, {0.02f, 1}, {0.1f, 0}});
         return Wave(gulp).Add(gulp, 0.17f).Add(gulp, 0.34f, 0.8f);
     }},
    {"hoof-sand", -29,
     [] {
         return Thud(Some(150), 0.014f).Add(Noise(0.09f).Band(Some(800), 0.8f).Strike(0.016f, 0.005f), 0.002f, 2.2f);
     },
     false, 6},
    {"hoof-grass", -29,
     [] {
         return Thud(Some(130), 0.018f).Add(Noise(0.12f).Band(Some(620), 0.7f).Strike(0.022f, 0.008f), 0.002f, 2.2f);
     },
     false, 6},
    {"hoof-wood", -24,
     [] { return Knock(Some(330)).Add(Knock(Some(560)), 0.001f, 0.5f).Add(Blow(90, 0.03f), 0, 0.6f); }, false, 6},
    {"step", -30,
     [] { return Noise(0.1f).Band(Some(900), 0.8f).Strike(0.016f, 0.006f).Add(Thud(170, 0.01f), 0, 0.5f); }, false, 5},
};
} // namespace

std::span<const Recipe> WorkSounds()
{
    return WorkRecipes;
}
