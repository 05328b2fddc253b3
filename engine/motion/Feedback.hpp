// What the player hears, sees and feels when something happens, bundled under one name. A file of content/feedback:
//
//     {
//         "sounds": [ { "sound": "axe-hit", "pitch": [0.9, 1.1] } ],
//         "effects": [ { "template": "effect-woodchips", "at": [0.4, 0.6] } ],
//         "shakes": [ { "reach": 0.08 } ],
//         "squashes": [ { "by": [0.15, -0.15], "after": 0.05 } ],
//         "haptic": "LightImpact"
//     }
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/platform/Haptics.hpp"
#include "engine/scene/Templates.hpp"

class Audio;

struct Feedback
{
    // `after` is in seconds from its start.
    struct Sound
    {
        NameIn<Audio> sound;
        float after = 0;
        float volume = 1;
        Vector2 pitch{0.94f, 1.06f}; // from this to that, so that the hundredth is not the first again

        static void Describe(Fields<Sound>& fields);
    };
    // An object that returns itself to its pool, or has `seconds` to stay.
    struct Effect
    {
        TemplateName effect;
        float after = 0;
        Vector2 at{0}; // from where it happens
        float seconds = 0;

        static void Describe(Fields<Effect>& fields);
    };
    // The camera trembles.
    struct Shake
    {
        float after = 0, seconds = 0.3f;
        float reach = 0.1f; // world units

        static void Describe(Fields<Shake>& fields);
    };
    // A colour over the world that fades; its opacity is the most of it.
    struct Flash
    {
        float after = 0, seconds = 0.2f;
        Colour colour{1, 1, 1, 0.4f};

        static void Describe(Fields<Flash>& fields);
    };
    // What it happens to is wider and lower for a moment, and swings back.
    struct Squash
    {
        float after = 0, seconds = 0.35f;
        Vector2 by{0.2f, -0.2f};
        int swings = 3;

        static void Describe(Fields<Squash>& fields);
    };

    std::vector<Sound> sounds;
    std::vector<Effect> effects;
    std::vector<Shake> shakes;
    std::vector<Flash> flashes;
    std::vector<Squash> squashes;
    HapticPreset haptic = HapticPreset::None;
    float seconds = 0;     // takes at least so long
    bool loops = false;    // until it is stopped
    float hushesMusic = 0; // for so many seconds: it has a tune of its own
    bool isRealTime = false;

    static void Describe(Fields<Feedback>& fields);
};
