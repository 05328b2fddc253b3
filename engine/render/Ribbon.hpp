// A band along a line: ropes, trails, wires. Its edges are smooth at any size.
#pragma once

#include "engine/render/DrawList.hpp"

struct SpriteImage;

struct RibbonPoint
{
    Vector2 at{0};
    float width = 0;
    ByteColour colour{};
    // Set by FindSides: from the middle to the left edge of a band that is two units wide, lengthened at corners so
    // that the band keeps its width.
    Vector2 side{0};
};

void FindSides(std::span<RibbonPoint> points, bool isLoop);

// In plain colour. `white` is the pages' white spot, `pixel` the size of a pixel in the list's units.
void AddRibbon(DrawList& list, std::span<const RibbonPoint> points, bool isLoop, TexturePoint white, float pixel);

// With a picture that repeats every `length` units, moved on by `offset` lengths. Its height fills the width.
void AddPatternedRibbon(DrawList& list, std::span<const RibbonPoint> points, bool isLoop, const SpriteImage& pattern,
                        float length, float offset);
