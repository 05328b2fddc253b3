#include "game/world/places/PlaceTypes.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "game/world/places/BonfireTimeLimitedByAd.hpp"
#include "game/world/places/BossCampEntrance.hpp"
#include "game/world/places/BountySignboard.hpp"
#include "game/world/places/Gates.hpp"
#include "game/world/places/GoalGate.hpp"
#include "game/world/places/LandAfterBoss.hpp"
#include "game/world/places/LuckySpinnerInteractable.hpp"
#include "game/world/places/OfferSpots.hpp"
#include "game/world/places/PredatorCavePlaces.hpp"
#include "game/world/places/SheriffBuilding.hpp"
#include "game/world/places/ShortcutGate.hpp"
#include "game/world/places/SnakeOilSeller.hpp"

void AddPlaceTypes(ComponentTypes& types)
{
    types.List<SheriffBuilding, BossCampEntrance, PredatorCaveEntrance, PredatorCaveExit, PredatorCaveChestController,
               LuckySpinnerInteractable, BossLevelGate, RanchGatesController, ShortcutGate, BonfireTimeLimitedByAd,
               BountySignboard, TramperSpawner, SnakeOilSeller, SnakeOilSellerSpawner, PremiumHorsePillar, OfferSpot,
               GoalGate, LandAfterBoss>();
}
