#include "game/screens/places/PlaceScreenTypes.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "game/screens/places/BossDefeatedPopup.hpp"
#include "game/screens/places/LevelTimerFinishedPopup.hpp"
#include "game/screens/places/LuckySpinnerPopup.hpp"
#include "game/screens/places/WorldMapPopup.hpp"

void AddPlaceScreenTypes(ComponentTypes& types)
{
    types.List<BossDefeatedPopup, LevelTimerFinishedPopup, LuckySpinnerPopup, WorldMapPopup, FastTravelLocationDisplay,
               WorldMapTrailhandPosition>();
}
