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

template <class Visit>
void TrailhandNearEntitiesChecker::VisitHunters(const Visit& visit) const
{
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    if (!hero)
        return;
    for (const Ref<Entity>& entity : _gameplay->GetPredatorAndEnemyEntities())
    {
        const auto* const hunter = static_cast<const NonPlayerEntity*>(entity.Get());
        if (hunter && hunter->IsInPlay() && hunter->GetSensor().GetTargetEntity() == hero && !visit(*hero, *hunter))
            return;
    }
}

bool TrailhandNearEntitiesChecker::IsHeroHunted() const
{
    bool isHunted = false;
    VisitHunters([&](const TrailhandEntity&, const NonPlayerEntity&) {
        isHunted = true;
        return false;
    });
    return isHunted;
}

Vector2 TrailhandNearEntitiesChecker::GetWayToHunters() const
{
    Vector2 sum(0);
    float count = 0;
    VisitHunters([&](const TrailhandEntity& hero, const NonPlayerEntity& hunter) {
        sum += hunter.GetPosition() - hero.GetPosition();
        return ++count > 0;
    });
    return sum / std::max(count, 1.0f);
}
