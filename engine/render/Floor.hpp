// Makes the GroundShape beside it, an area or a way, ground to ride on amid rock, wood or water where nobody goes.
// Floors side by side below one object are one where they overlap. A Wall beside each stands around them all, and its
// WallCollider stops whoever comes; a GroundScatter may grow outside.
#pragma once

#include "engine/scene/GameObject.hpp"

class Floor : public Component
{
public:
    struct Line
    {
        std::vector<Vector2> points;
        bool isLoop = false;
    };

    // Its outline where no other floor begins, in its object's space, the floor on the right hand. Also before it is
    // awake.
    const std::vector<Line>& FindRim() const;
    // Whether a place in the world lies on it.
    bool Covers(Vector2 place) const;

private:
    // In the world, counter-clockwise.
    const std::vector<Vector2>& FindOutline() const;

    mutable std::vector<Vector2> _outline;
    mutable Rect _bounds;
    mutable std::vector<Line> _rim;
};
