// What one walks on: steps sound otherwise there. It says which feedback is played in place of another: on the planks
// of a bridge, or, without a size, wherever its world is not bare earth.
//
//     "Underfoot": { "size": [6, 2.4], "instead": { "hoof": "hoof-wood" } }
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/scene/Component.hpp"

#include <map>

class Feedbacks;

class Underfoot : public Component
{
public:
    static void Describe(Fields<Underfoot>& fields);

    // The feedback to play in place of that one for somebody who walks there.
    static const NameIn<Feedbacks>& Find(const World& world, const NameIn<Feedbacks>& feedback, Vector2 at);

private:
    Vector2 _size{0}; // around its object; 0: all of the land
    std::map<std::string, NameIn<Feedbacks>> _instead;
};
