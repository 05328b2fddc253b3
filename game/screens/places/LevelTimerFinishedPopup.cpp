#include "game/screens/places/LevelTimerFinishedPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/levels/Commands.hpp"

void LevelTimerFinishedPopup::OnHide()
{
    _commands->FastTravel(_adventure->GetRespawnTrailhandSpawnLocationId(), GetPayload().reason).IgnoreErrors();
}
