// An open gate: ways lead through its middle, from south to north, however narrow it is for the cells of the grid.
#pragma once

#include "engine/scene/GameObject.hpp"

class Passage : public Component
{
public:
    static void Describe(Fields<Passage>& fields);

    // A line, from where one comes to where one goes.
    Rect GetLine() const { return Rect::Around(GetObject().GetPosition(), {0, _length}); }

private:
    float _length = 2; // world units
};
