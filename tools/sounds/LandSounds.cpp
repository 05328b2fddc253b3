// The land itself: what goes on for as long as one is there, and what calls now and then.
#include "tools/sounds/Props.hpp"
#include "tools/sounds/Recipes.hpp"

namespace
{
// A tone that slides through these keys, each for so long, as birds whistle.
Wave Whistle(std::initializer_list<Vector2> hertz, float breath = 0.03f)
{
    const Contour pitch = hertz;
    const float seconds = (hertz.end() - 1)->x;
    return Tone(seconds, pitch)
        .Add(Noise(seconds).Band(pitch, 12), 0, breath)
        .Shape({{0, 0}, {seconds * 0.15f, 1}, {seconds * 0.7f, 0.8f}, {seconds, 0}});
}

constexpr Recipe LandRecipes[] = {
    {"wind", -30,
     [] {
         const Contour gusts = {{0, 320}, {2.5f, 560}, {4, 380}, {7, 700}, {9.5f, 340}, {12, 460}, {14, 320}};
         const Contour strength = {{0, 0.5f}, {2.5f, 0.9f}, {4, 0.5f}, {7, 1}, {9.5f, 0.4f}, {12, 0.7f}, {14, 0.5f}};
         return Loop(Noise(14).Band(gusts, 1.3f).Shape(strength).Add(Noise(14).Low(240), 0, 0.2f), 2);
     },
     true},
    // It whistles round rocks, thin and high.
    {"wind-snow", -29,
     [] {
         const Contour whistle = {{0, 780}, {3, 1150}, {5, 860}, {8, 1320}, {11, 820}, {14, 780}};
         const Contour strength = {{0, 0.25f}, {3, 0.8f}, {5, 0.3f}, {8, 1}, {11, 0.3f}, {14, 0.25f}};
         return Loop(Noise(14).Band(whistle, 9).Shape(strength).Times(1.6f).Add(Noise(14).Band(380, 0.8f), 0, 0.35f),
                     2);
     },
     true},
    // Sand runs over sand.
    {"wind-sand", -31,
     [] {
         const Contour gusts = {{0, 0.3f}, {2, 0.7f}, {4, 0.35f}, {6.5f, 1}, {10, 0.3f}, {12, 0.3f}};
         return Loop(Noise(12).High(2600).Times(0.35f).Add(Noise(12).Band(900, 0.7f), 0, 0.5f).Shape(gusts), 2);
     },
     true},
    // Leaves as large as sails, and what drips from them.
    {"leaves", -31,
     [] {
         const Contour sway = {{0, 0.4f}, {2.5f, 1}, {4.5f, 0.5f}, {7, 0.9f}, {10, 0.4f}};
         return Loop(Noise(10)
                         .Band(1500, 0.6f)
                         .Shape(sway)
                         .Add(Scatter(14, 9.4f,
                                      [] {
                                          const float low = Chance(600, 1300);
                                          return Tone(0.05f, {{0, low * 1.4f}, {0.05f, low}}).Strike(0.012f, 0.002f);
                                      }),
                              0, 0.5f),
                     1.5f);
     },
     true},
    {"river", -30,
     [] {
         return Loop(Noise(8).Band(650, 0.6f).Times(0.6f).Add(Scatter(260, 7.8f,
                                                                      [] {
                                                                          const float low = Chance(350, 1100);
                                                                          return Tone(0.07f,
                                                                                      {{0, low}, {0.07f, low * 1.5f}})
                                                                              .Shape({{0, 0}, {0.01f, 1}, {0.07f, 0}});
                                                                      }),
                                                              0, 0.12f),
                     1.5f);
     },
     true},
    {"fire", -28,
     [] {
         return Loop(Noise(7).Low(260).Times(0.5f).Add(
                         Scatter(90, 6.8f, [] { return Click(Chance(900, 4200), Chance(0.001f, 0.006f)); }), 0, 0.6f),
                     1);
     },
     true},
    {"crickets", -33,
     [] {
         Wave night(9);
         for (const float singer : {4150.0f, 4480.0f, 3890.0f})
             for (float at = singer / 20000; at < 8.7f; at += 0.62f * singer / 4150)
                 for (int chirp = 0; chirp < 3; ++chirp)
                     night.Add(Tone(0.024f, singer).Shape({{0, 0}, {0.008f, 1}, {0.024f, 0}}),
                               at + 0.036f * static_cast<float>(chirp), singer > 4400 ? 0.4f : 0.8f);
         return Loop(night, 0.5f);
     },
     true},
    {"drips", -33,
     [] {
         return Loop(
             Scatter(16, 9,
                     [] {
                         const float low = Chance(700, 1500);
                         return Tone(0.05f, {{0, low * 1.5f}, {0.02f, low}, {0.05f, low * 1.2f}}).Strike(0.01f, 0.002f);
                     })
                 .Room(1.8f, 0.5f)
                 .Add(Noise(11).Low(300), 0, 0.01f),
             1.8f);
     },
     true},
    {"frog", -28,
     [] {
         const Wave croak = Mouth(Throat(0.16f, {{0, 70}, {0.16f, 95}}, 0.2f), {{640, 1, 5}, {1500, 0.5f, 6}})
                                .Shape({{0, 0}, {0.04f, 1}, {0.16f, 0}});
         return Wave(croak).Add(croak, 0.22f).Add(croak, 0.44f, 0.8f).Room(0.6f, 0.15f);
     }},
    {"bird-parrot", -27,
     [] {
         const Wave call =
             Mouth(Throat(0.22f, {{0, 900}, {0.07f, 1250}, {0.22f, 800}}, 0.5f, 0.2f), {{1700, 1, 2}, {2600, 0.7f, 3}})
                 .Shape({{0, 0}, {0.03f, 1}, {0.22f, 0}});
         return Wave(call).Add(call, 0.3f, 0.7f).Room(0.7f, 0.2f);
     }},
    {"splash", -19,
     [] {
         return Noise(0.7f)
             .Band({{0, 2400}, {0.15f, 1100}, {0.7f, 700}}, 0.6f)
             .Strike(0.09f, 0.006f)
             .Times(1.5f)
             .Add(Blow(120, 0.03f), 0, 0.6f)
             .Add(Scatter(
                      16, 0.45f,
                      [] {
                          const float low = Chance(420, 1200);
                          return Tone(0.06f, {{0, low}, {0.06f, low * 1.7f}}).Shape({{0, 0}, {0.008f, 1}, {0.06f, 0}});
                      }),
                  0.06f, 0.25f);
     }},
    // A meadowlark: three clear notes and a run down.
    {"bird-lark", -27,
     [] {
         return Whistle({{0, 2500}, {0.16f, 2450}})
             .Add(Whistle({{0, 3100}, {0.14f, 3050}}), 0.2f)
             .Add(Whistle({{0, 2750}, {0.12f, 2700}}), 0.38f)
             .Add(Whistle({{0, 3400}, {0.05f, 2500}, {0.1f, 3000}, {0.16f, 2100}, {0.24f, 1900}}), 0.54f)
             .Room(0.9f, 0.2f);
     }},
    {"bird-dove", -28,
     [] {
         return Whistle({{0, 480}, {0.12f, 560}, {0.3f, 500}})
             .Add(Whistle({{0, 500}, {0.4f, 480}}), 0.42f)
             .Add(Whistle({{0, 495}, {0.4f, 475}}), 0.98f)
             .Add(Whistle({{0, 490}, {0.4f, 465}}), 1.5f, 0.8f)
             .Room(0.8f, 0.2f);
     }},
    {"bird-raven", -27,
     [] {
         const Wave call =
             Mouth(Throat(0.3f, {{0, 300}, {0.08f, 360}, {0.3f, 270}}, 0.8f, 0.3f), {{1100, 1, 3}, {1900, 0.6f, 4}})
                 .Shape({{0, 0}, {0.03f, 1}, {0.2f, 0.8f}, {0.3f, 0}});
         return Wave(call).Add(call, 0.42f, 0.9f).Add(call, 0.84f, 0.7f).Room(1.8f, 0.35f);
     }},
    // A wren in a cactus: dry, and always in a hurry.
    {"bird-wren", -28,
     [] {
         Wave song(0.1f);
         for (int note = 0; note < 9; ++note)
             song.Add(Whistle({{0, 1500}, {0.03f, 2000}, {0.06f, 1600}}, 0.12f), 0.1f * static_cast<float>(note),
                      0.6f + 0.05f * static_cast<float>(note));
         return song.Room(0.5f, 0.15f);
     }},
    {"bird-hawk", -27,
     [] {
         const Contour cry = {{0, 2100}, {0.12f, 3000}, {0.5f, 2700}, {1.1f, 1900}};
         return Throat(1.1f, cry, 0.1f, 0.25f)
             .Band(cry, 3)
             .Shape({{0, 0}, {0.1f, 1}, {0.6f, 0.7f}, {1.1f, 0}})
             .Room(1.6f, 0.35f);
     }},
};
} // namespace

std::span<const Recipe> LandSounds()
{
    return LandRecipes;
}
