#include "game/meta/journey/MissionRecipe.hpp"

#include "game/meta/journey/PlayerTaskInfo.hpp"
#include "game/progression/RecipeGameplayUIService.hpp"

void MissionRecipe::Construct()
{
    _events->AddListener<&MissionRecipe::OnMissionChanged>(this);
}

void MissionRecipe::OnMissionChanged(const PlayerJourneyMissionChangedEvent& event)
{
    const PlayerTaskInfo* const task = event.playerTaskInfo;
    if (!task || task->IsReadyToClaim() || !task->GetRow().autoTrackRecipe)
        return;
    const PlayerTaskRow& row = task->GetRow();
    // One that leads to a building has its name as the marker: he shall know what that takes before he is there.
    const BuildingId building = row.buildingId != BuildingId::None || !row.itemIds.empty()
                                    ? row.buildingId
                                    : FromName<BuildingId>(row.targetLocationMarkerId).value_or(BuildingId::None);
    if (building != BuildingId::None)
        _pins->Pin({.buildingId = building}, TrackRecipeReason::PlayerTask);
    else if (!row.itemIds.empty())
        _pins->Pin({.itemId = row.itemIds.front()}, TrackRecipeReason::PlayerTask);
}
