// All that is drawn on and below this object stands together: a horse with its rider and his hat is in front of a tree
// or behind it, as a whole, by the height of its feet. Groups may stand within groups.
#pragma once

#include "engine/scene/Component.hpp"

class DrawGroup : public Component
{
public:
    // Its place among the parts of the group it is in: higher ones are drawn over lower ones. From -128 to 127.
    int order = 0;
    // Where its feet are, above its own place.
    float feet = 0;

    static void Describe(Fields<DrawGroup>& fields);

protected:
    void OnParentChanged() override {}
};
