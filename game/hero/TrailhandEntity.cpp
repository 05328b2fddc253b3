#include "game/hero/TrailhandEntity.hpp"

#include "game/levels/GameplayManagementService.hpp"

void TrailhandEntity::Awake()
{
    Entity::Awake();
    _gameplay->RegisterTrailhandEntity(*this);
}

void TrailhandEntity::OnDestroy()
{
    _gameplay->UnregisterTrailhandEntity(*this);
}
