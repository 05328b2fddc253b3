// How an effect of many small pictures looks: dust, sparks, falling leaves. Plain data, for templates. Pairs are the
// least and the most of what each particle draws for itself.
#pragma once

#include "engine/base/Curve.hpp"
#include "engine/render/SpriteName.hpp"

struct ParticleBurst
{
    float at = 0; // seconds after the start
    int count = 10;
    float interval = 0; // comes again after so long; 0: once in each duration

    static void Describe(Fields<ParticleBurst>& fields);
};

struct ParticleEffect
{
    std::vector<SpriteName> sprites; // each particle is one of them

    // --- when they come
    float duration = 1; // seconds
    bool isLoop = false;
    float rate = 0; // in a second
    std::vector<ParticleBurst> bursts;
    int most = 200; // at one time

    // --- how they begin, as seen from the object
    Vector2 area{0};      // half the size of the ellipse they come from
    float direction = 90; // degrees
    float spread = 360;   // around that direction
    Vector2 speed{1, 1};  // units in a second
    Vector2 life{1, 1};   // seconds
    Vector2 size{1, 1};   // 1 is the drawing's own
    Vector2 angle{0, 0};  // degrees
    Vector2 spin{0, 0};   // degrees in a second

    // --- what becomes of them
    Vector2 gravity{0};
    float drag = 0;        // share of its speed that is lost in a second
    Curve sizeOverLife;    // 0 to 1; without points they keep their size
    Curve opacityOverLife; // the same
    Colour colour;
    std::optional<Colour> endColour;
    bool isLeftBehind = true; // when the object moves on

    static void Describe(Fields<ParticleEffect>& fields);
};
