// Keeps the hero from being held up by a barrel: where something small is in his way, he goes past it on the nearer
// side. Before a wall he stands.
#pragma once

#include "engine/base/Geometry.hpp"

class Physics;

class Sidestep
{
public:
    // The velocity to take in place of the wanted one. Once a frame.
    Vector2 Adjust(const Physics& physics, Vector2 position, float radius, Vector2 wanted, float delta);

private:
    // 1 to the left, -1 to the right, 0 if there is no way past.
    static float FindSide(const Physics& physics, Vector2 position, float radius, Vector2 direction);

    Vector2 _before{0};
    float _heldFor = 0;
    float _side = 0;
    Vector2 _start{0};    // where he began to go past
    Vector2 _hopeless{0}; // the way in which that led nowhere, until he turns or gets on
};
