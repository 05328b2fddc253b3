// What is said about the actors of a level.
#pragma once

#include "engine/scene/Ref.hpp"
#include "game/contracts/ids/CreatureIds.hpp"
#include "game/contracts/ids/WorldIds.hpp"

class Component;
class Entity;
class NonPlayerEntity;

struct NonPlayerEntitySpawnedEvent
{
    Ref<Entity> entity;
};
struct NonPlayerEntityDestroyedEvent
{
    Ref<Entity> entity;
    EntityType entityType; // it may be gone by now
};

struct NonPlayerEntityKilledEvent
{
    NonPlayerEntity& entity;
    EntityType entityType;
    bool isByTrailhand; // or by something of his
};

// The hero died, by that.
struct TrailhandKilledEvent
{
    Ref<Component> source;
};
struct TrailhandCriticalHealthEvent
{
};

struct CaughtCattleEvent
{
    NonPlayerEntityId nonPlayerEntityId;
    BiomeId biomeId;
};

// So many animals of one kind were brought into a yard at once.
struct CattleCollectedEvent
{
    BiomeId biomeId;
    NonPlayerEntityId nonPlayerEntityId;
    int startAmount; // were there before
    int amount;

    bool IsNew() const { return startAmount == 0; }
};
