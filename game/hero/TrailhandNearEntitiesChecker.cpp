#include "game/hero/TrailhandNearEntitiesChecker.hpp"

#include "game/actors/GameplayManagementService.hpp"
#include "game/hero/TrailhandEntity.hpp"

#include <algorithm>

bool TrailhandNearEntitiesChecker::TryFindEntityTypesNear(std::initializer_list<EntityType> entityTypes,
                                                          float searchRadius) const
{
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    return hero && std::ranges::any_of(_gameplay->GetPredatorAndEnemyEntities(), [&](const Ref<Entity>& entity) {
               return entity && entity->IsInPlay() &&
                      std::ranges::find(entityTypes, entity->GetEntityType()) != entityTypes.end() &&
                      glm::distance(entity->GetPosition(), hero->GetPosition()) <= searchRadius;
           });
}
