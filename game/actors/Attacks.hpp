// What the hero and those who hunt him do alike: strike at all in front, and fire several shots at once.
#pragma once

#include "game/actors/EntityDetector.hpp"
#include "game/actors/Projectile.hpp"

class IRandom;

// Those of these kinds within reach whose middle lies less than half the angle off the axis.
std::vector<Entity*> FindEntitiesInFront(const Physics& physics, Vector2 from, Vector2 axis, float range, float angle,
                                         EntityType types);

// Evenly fanned out over an angle, each a little astray. It is heard once.
struct Burst
{
    ProjectileId projectile = ProjectileId::None;
    int projectiles = 1;
    float angle = 0;  // of the fan, in degrees
    float spread = 0; // the most that a shot goes astray, to both sides together
    float speed = 0;
};
void FireBurst(ObjectPools& pools, IRandom& random, const Burst& burst, Vector2 from, Vector2 aim, Shot shot);
