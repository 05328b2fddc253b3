#include "game/hero/TrailhandNearEntitiesChecker.hpp"

#include "game/actors/GameplayManagementService.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/creatures/NonPlayerEntitySensor.hpp"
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

bool TrailhandNearEntitiesChecker::IsHeroHunted() const
{
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    return hero && std::ranges::any_of(_gameplay->GetPredatorAndEnemyEntities(), [hero](const Ref<Entity>& entity) {
               const auto* const hunter = static_cast<const NonPlayerEntity*>(entity.Get());
               return hunter && hunter->IsInPlay() && hunter->GetSensor().GetTargetEntity() == hero;
           });
}
