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
    if (row.buildingId != BuildingId::None)
        _pins->Pin({.buildingId = row.buildingId}, TrackRecipeReason::PlayerTask);
    else if (!row.itemIds.empty())
        _pins->Pin({.itemId = row.itemIds.front()}, TrackRecipeReason::PlayerTask);
}
