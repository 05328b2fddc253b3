#include "game/screens/places/LevelTimerFinishedPopup.hpp"

#include "game/levels/AdventureService.hpp"
#include "game/levels/Commands.hpp"

void LevelTimerFinishedPopup::OnHide()
{
    _commands->FastTravel(_adventure->GetRespawnTrailhandSpawnLocationId(), GetPayload().reason).IgnoreErrors();
}
