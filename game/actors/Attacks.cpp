#include "game/actors/Attacks.hpp"

#include "engine/base/Random.hpp"

namespace
{
float AngleBetween(Vector2 a, Vector2 b)
{
    const float lengths = glm::length(a) * glm::length(b);
    return lengths > 0 ? ToDegrees(std::acos(std::clamp(glm::dot(a, b) / lengths, -1.0f, 1.0f))) : 0;
}
} // namespace

std::vector<Entity*> FindEntitiesInFront(const Physics& physics, Vector2 from, Vector2 axis, float range, float angle,
                                         EntityType types)
{
    std::vector<Entity*> found = FindEntitiesInCircle(physics, from, range, types);
    std::erase_if(found,
                  [&](const Entity* entity) { return AngleBetween(axis, entity->GetPosition() - from) >= angle / 2; });
    return found;
}

void FireBurst(ObjectPools& pools, IRandom& random, const Burst& burst, Vector2 from, Vector2 aim, Shot shot)
{
    for (int i = 0; i < burst.projectiles; ++i)
    {
        const float part =
            burst.projectiles > 1 ? static_cast<float>(i) / static_cast<float>(burst.projectiles - 1) : 0.5f;
        const float astray = random.Number(-burst.spread / 2, burst.spread / 2);
        shot.velocity = Rotated(aim, burst.angle * (part - 0.5f) + astray) * burst.speed;
        shot.isSilent = shot.isSilent || i > 0;
        Projectile::Shoot(pools, burst.projectile, from, shot);
    }
}
