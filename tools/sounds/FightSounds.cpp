// Guns, fists and dynamite. Loud ones are short, so that a fight stays clear.
#include "tools/sounds/Props.hpp"
#include "tools/sounds/Recipes.hpp"

namespace
{
// The crack, the body of the barrel, and what comes back from the rocks.
Wave Shot(float body, float half, float echo)
{
    half = Some(half);
    body = Some(body);
    return Noise(half * 10)
        .Low({{0, 9000}, {0.03f, 2600}, {0.2f, 700}})
        .Strike(half, 0.0005f)
        .Add(Blow(body, half * 1.4f), 0, 1.3f)
        .Drive(2.4f)
        .Add(Noise(0.25f).Band(700, 0.8f).Strike(0.06f, 0.03f), 0.16f, echo)
        .Add(Noise(0.3f).Band(500, 0.8f).Strike(0.08f, 0.05f), 0.34f, echo * 0.5f)
        .Room(0.7f, 0.12f);
}
Wave Grunt()
{
    const float voice = Some(1);
    return Mouth(Throat(0.2f, {{0, 165 * voice}, {0.2f, 110 * voice}}, 0.25f, 0.1f),
                 {{560, 1, 5}, {1080, 0.7f, 6}, {2350, 0.25f, 7}})
        .Shape({{0, 0}, {0.025f, 1}, {0.2f, 0}});
}

constexpr Recipe FightRecipes[] = {
    {"shot-gun", -15, [] { return Shot(150, 0.018f, 0.12f); }, false, 3},
    {"shot-rifle", -14, [] { return Shot(120, 0.024f, 0.22f).Add(Click(3400, 0.004f), 0, 0.8f); }, false, 3},
    {"shot-shotgun", -13, [] { return Shot(80, 0.045f, 0.2f); }, false, 3},
    {"shot-bow", -20,
     [] {
         return Pluck(0.4f, Some(ToHertz(45)), 0.5f, 0.5f)
             .Add(Click(1100, 0.006f), 0, 0.8f)
             .Add(Whoosh(0.3f, 900, 2600), 0.02f, 0.7f);
     },
     false, 4},
    {"reload", -23,
     [] {
         return Click(2100, 0.005f)
             .Add(Click(1500, 0.008f), 0.09f)
             .Add(Coins(1, 0.01f), 0.12f, 0.25f)
             .Add(Click(2500, 0.006f), 0.24f, 1.3f);
     }},
    {"cocked", -21,
     [] { return Click(1700, 0.007f).Add(Click(2900, 0.005f), 0.07f, 1.2f).Add(Coins(1, 0.01f), 0.08f, 0.2f); }, false,
     2},
    {"swing", -23, [] { return Whoosh(Some(0.24f), 350, Some(1500)); }, false, 3},
    {"hit", -17, [] { return Blow(Some(105), Some(0.03f)).Add(Click(Some(850), 0.012f), 0, Some(0.9f)).Drive(1.6f); },
     false, 5},
    {"hero-hit", -16,
     [] { return Blow(Some(90), 0.04f).Add(Click(Some(700), 0.012f), 0, 0.8f).Drive(1.6f).Add(Grunt(), 0.03f, 1.2f); },
     false, 3},
    {"grunt", -20, [] { return Grunt(); }, false, 3},
    {"hero-death", -17,
     [] {
         // He drops to the ground, and a low chord in minor says the rest.
         return Blow(75, 0.07f)
             .Add(Blow(85, 0.05f), 0.22f, 0.6f)
             .Add(Strum({40, 47, 52, 55, 59}, 0.07f, 2, 0.6f), 0.3f, 1.6f)
             .Shape({{0, 1}, {1.4f, 0.8f}, {2.4f, 0}})
             .Room(0.8f, 0.2f);
     }},
    {"defeated", -19,
     [] {
         return Noise(0.45f)
             .Low({{0, 2400}, {0.4f, 300}})
             .Strike(0.07f, 0.01f)
             .Add(Tone(0.3f, {{0, 420}, {0.25f, 130}}, Timbre::Triangle).Strike(0.08f), 0.02f, 0.5f)
             .Add(Blow(85, 0.04f), 0.05f, 0.8f);
     }},
    {"stomp", -14,
     [] {
         return Blow(68, 0.09f).Drive(2.5f).Add(Noise(0.7f).Low({{0, 1500}, {0.6f, 200}}).Strike(0.12f, 0.02f), 0.02f,
                                                0.5f);
     }},
    {"explosion", -12,
     [] {
         return Noise(2)
             .Low({{0, 7000}, {0.08f, 1600}, {0.6f, 420}, {2, 120}})
             .Strike(0.22f, 0.002f)
             .Times(3)
             .Add(Blow(62, 0.12f), 0, 1.1f)
             .Drive(2.2f)
             .Add(Scatter(24, 0.9f, [] { return Click(Chance(400, 1900), Chance(0.005f, 0.015f)); }), 0.2f, 0.16f)
             .Room(1, 0.12f);
     }},
    {"frost", -22,
     [] {
         return Scatter(14, 0.5f, [] { return Struck(Chance(2400, 5200), {{1, 1, 0.05f}, {2.76f, 0.3f, 0.02f}}); })
             .Times(0.4f)
             .Add(Whoosh(0.7f, 1600, 4200), 0, 0.5f);
     }},
};
} // namespace

std::span<const Recipe> FightSounds()
{
    return FightRecipes;
}
