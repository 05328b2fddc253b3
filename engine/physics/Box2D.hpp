// Only for the .cpp files of this folder: Box2D and the way to and from its types.
#pragma once

#include "engine/physics/Collider.hpp"

#include <box2d/b2_distance.h>
#include <box2d/box2d.h>

inline b2Vec2 ToBox(Vector2 v)
{
    return {v.x, v.y};
}
inline Vector2 FromBox(b2Vec2 v)
{
    return {v.x, v.y};
}

// Hands Box2D's shape for a piece to `use`. A piece squeezed to nothing has none.
void WithShape(const ColliderPiece& piece, const Affine& place, FunctionRef<void(const b2Shape&)> use);
