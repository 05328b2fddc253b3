// Whether creatures of some kinds are near the hero, or after him.
#pragma once

#include "engine/base/Owner.hpp"
#include "game/contracts/ids/CreatureIds.hpp"

#include <initializer_list>

class GameplayManagementService;

class TrailhandNearEntitiesChecker : public Owner
{
public:
    // Among hunters: predators and enemies. False without a hero.
    bool TryFindEntityTypesNear(std::initializer_list<EntityType> entityTypes, float searchRadius) const;
    // Some hunter has its eyes on him.
    bool IsHeroHunted() const;

private:
    Needed<const GameplayManagementService> _gameplay;
};
