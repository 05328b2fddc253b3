// The light over a land. All pictures of the world take on the colour of the sun, and turn to a tint towards the
// corners of the screen. It costs no drawing.
#pragma once

#include "engine/base/Fields.hpp"

struct Daylight
{
    Colour sun; // white shows everything as it was painted; its opacity does not count
    Colour edgeTint{0, 0, 0, 0};

    static void Describe(Fields<Daylight>& fields);
    bool operator==(const Daylight&) const = default;
};

inline Daylight Mix(const Daylight& a, const Daylight& b, float t)
{
    return {Mix(a.sun, b.sun, t), Mix(a.edgeTint, b.edgeTint, t)};
}
