// Voices: pulses from a throat, shaped by a mouth that opens and closes.
#include "tools/sounds/Props.hpp"
#include "tools/sounds/Recipes.hpp"

namespace
{
Wave Growl(float seconds, float hertz)
{
    seconds = Some(seconds);
    hertz = Some(hertz);
    return Mouth(Throat(seconds, {{0, hertz}, {seconds * 0.3f, hertz * 1.25f}, {seconds, hertz * 0.9f}}, 0.9f, 0.2f),
                 {{{{0, 320}, {seconds * 0.4f, 480}, {seconds, 340}}, 1, 3}, {950, 0.5f, 4}, {2100, 0.2f, 4}})
        .Shape({{0, 0}, {seconds * 0.2f, 0.8f}, {seconds * 0.5f, 1}, {seconds, 0}})
        .Drive(1.5f);
}
Wave Snort()
{
    // The nostrils flutter.
    return Mouth(Noise(0.38f), {{520, 1, 2}, {1300, 0.6f, 2}, {2800, 0.2f, 2}})
        .Shape({{0, 0},
                {0.03f, 1},
                {0.07f, 0.4f},
                {0.1f, 0.9f},
                {0.14f, 0.35f},
                {0.17f, 0.7f},
                {0.21f, 0.25f},
                {0.25f, 0.45f},
                {0.38f, 0}});
}
Wave Howl(float seconds, float hertz)
{
    const Contour pitch = {{0, hertz * 0.6f},
                           {0.25f, hertz * 0.98f},
                           {seconds * 0.6f, hertz},
                           {seconds * 0.8f, hertz * 0.93f},
                           {seconds, hertz * 0.68f}};
    return Tone(seconds, pitch, Timbre::Triangle)
        .Low(1500)
        .Add(Throat(seconds, pitch, 0.05f, 0.06f).Low(1200), 0, 0.25f)
        .Shape({{0, 0}, {0.25f, 0.8f}, {seconds * 0.55f, 1}, {seconds, 0}})
        .Room(1.4f, 0.3f);
}

constexpr Recipe CreatureRecipes[] = {
    // Closed lips, an open mouth, and closed again.
    {"moo", -20,
     [] {
         const float high = Some(1), peak = Chance(0.2f, 0.7f);
         return Mouth(Throat(1.15f, {{0, 118 * high}, {peak, 146 * high}, {0.75f, 150 * high}, {1.15f, 108 * high}},
                             0.12f),
                      {{{{0, 230}, {0.3f, 520}, {0.8f, 560}, {1.15f, 260}}, 1, 4},
                       {{{0, 620}, {0.3f, 980}, {1.15f, 680}}, 0.6f, 6},
                       {2400, 0.12f, 6}})
             .Shape({{0, 0}, {0.12f, 0.6f}, {0.35f, 1}, {0.8f, 0.9f}, {1.15f, 0}});
     },
     false, 4},
    {"bellow", -19,
     [] {
         return Mouth(Throat(0.95f, {{0, 72}, {0.3f, 92}, {0.95f, 64}}, 0.5f, 0.15f),
                      {{{{0, 240}, {0.3f, 430}, {0.95f, 250}}, 1, 3}, {820, 0.5f, 4}, {1900, 0.12f, 5}})
             .Shape({{0, 0}, {0.15f, 0.8f}, {0.5f, 1}, {0.95f, 0}})
             .Drive(1.3f);
     },
     false, 3},
    {"bleat", -21,
     [] {
         Wave throat;
         for (int i = 0; i < 7; ++i) // it trembles
             throat.Add(Throat(0.085f, {{0, 390}, {0.04f, 430}, {0.085f, 380}}, 0.1f, 0.08f)
                            .Shape({{0, 0.2f}, {0.03f, 1}, {0.085f, 0.2f}}),
                        0.075f * static_cast<float>(i));
         return Mouth(throat, {{780, 1, 4}, {1650, 0.8f, 5}, {2600, 0.3f, 5}})
             .Shape({{0, 0}, {0.05f, 1}, {0.35f, 0.8f}, {0.55f, 0}});
     },
     false, 3},
    {"gobble", -20,
     [] {
         const float voice = Some(760);
         Wave throat;
         for (int i = 0; i < 10; ++i)
         {
             const float high = voice - 28 * static_cast<float>(i);
             throat.Add(Throat(0.068f, {{0, high * 0.72f}, {0.02f, high}, {0.068f, high * 0.6f}}, 0.15f, 0.1f)
                            .Shape({{0, 0}, {0.012f, 1}, {0.045f, 0.6f}, {0.068f, 0}}),
                        0.066f * static_cast<float>(i), 1 - 0.05f * static_cast<float>(i));
         }
         return Mouth(throat, {{880, 1, 2}, {1700, 0.8f, 3}, {2900, 0.25f, 4}});
     },
     false, 4},
    {"squeak", -24,
     [] {
         return Tone(0.12f, {{0, 1500}, {0.05f, 2100}, {0.12f, 1400}}, Timbre::Triangle)
             .Shape({{0, 0}, {0.02f, 1}, {0.12f, 0}});
     },
     false, 3},
    {"snort", -21, [] { return Snort(); }, false, 2},
    {"whinny", -19,
     [] {
         Wave throat;
         for (int i = 0; i < 13; ++i)
         {
             const float high = 980 - 45 * static_cast<float>(i);
             throat.Add(Throat(0.09f, {{0, high * 0.88f}, {0.04f, high}, {0.09f, high * 0.85f}}, 0.25f, 0.15f)
                            .Shape({{0, 0.3f}, {0.035f, 1}, {0.09f, 0.3f}}),
                        0.078f * static_cast<float>(i));
         }
         return Mouth(throat, {{900, 1, 2}, {1500, 0.8f, 3}, {2700, 0.4f, 4}})
             .Shape({{0, 0}, {0.08f, 1}, {0.7f, 0.7f}, {1.1f, 0}})
             .Add(Snort(), 1.05f, 0.5f);
     }},
    // A head goes up, a hoof stamps.
    {"startled", -22, [] { return Snort().Add(Blow(110, 0.02f), 0.12f, 0.6f); }, false, 3},
    // Out of the ground, or out of nowhere.
    {"appear", -21,
     [] {
         return Whoosh(0.35f, 200, 1300)
             .Add(Blow(95, 0.04f), 0.14f, 0.8f)
             .Add(Scatter(14, 0.2f, [] { return Click(Chance(700, 2400), Chance(0.003f, 0.008f)); }), 0.14f, 0.3f);
     }},
    // What was on its legs is not any more.
    {"fallen", -21,
     [] { return Blow(Some(100), 0.045f).Add(Noise(0.3f).Band(700, 0.6f).Strike(0.04f, 0.01f), 0.02f, 0.7f); }, false,
     3},
    {"growl", -18, [] { return Growl(0.95f, 74); }, false, 4},
    // Short, and rising: it comes before each bite.
    {"snarl", -20,
     [] {
         const float high = Some(150);
         return Mouth(Throat(0.42f, {{0, high * 0.8f}, {0.42f, high * 1.3f}}, 0.8f, 0.25f),
                      {{{{0, 520}, {0.42f, 900}}, 1, 3}, {1500, 0.6f, 4}, {2600, 0.25f, 4}})
             .Shape({{0, 0}, {0.08f, 0.5f}, {0.3f, 1}, {0.42f, 0}})
             .Drive(1.5f);
     },
     false, 4},
    {"roar", -15, [] { return Growl(1.3f, 92).Drive(2).Room(0.6f, 0.15f); }, false, 3},
    {"hiss", -22,
     [] {
         return Noise(0.7f).High(3200).Low(9000).Shape({{0, 0}, {0.05f, 1}, {0.4f, 0.6f}, {0.7f, 0}});
     }},
    {"rattle", -22,
     [] {
         Wave tail;
         for (float at = 0; at < 0.9f; at += 0.0185f)
             tail.Add(Click(Chance(4200, 6800), 0.003f), at, Chance(0.6f, 1));
         return tail.Shape({{0, 0}, {0.12f, 1}, {0.6f, 0.9f}, {0.95f, 0}});
     }},
    {"howl", -20,
     [] {
         return Howl(2.3f, 520).Add(Howl(1.9f, 610), 0.5f, 0.35f);
     }},
    {"bite", -17,
     [] {
         return Growl(0.16f, 110)
             .Times(0.5f)
             .Add(Click(1700, 0.005f), 0.07f, 1.4f)
             .Add(Knock(330), 0.07f)
             .Add(Scatter(7, 0.07f, [] { return Click(Chance(800, 2400), 0.004f); }), 0.09f, 0.5f);
     },
     false, 3},
};
} // namespace

std::span<const Recipe> CreatureSounds()
{
    return CreatureRecipes;
}
