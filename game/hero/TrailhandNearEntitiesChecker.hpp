// Whether creatures of some kinds are near the hero, or after him.
#pragma once

#include "engine/base/Geometry.hpp"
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
    // From him to the middle of them. 0 if there are none.
    Vector2 GetWayToHunters() const;

private:
    template <class Visit>
    void VisitHunters(const Visit& visit) const; // until it gives false

    Needed<const GameplayManagementService> _gameplay;
};
