#include "game/meta/journey/MissionRecipe.hpp"

#include "game/meta/journey/PlayerTaskInfo.hpp"
#include "game/progression/CraftersService.hpp"
#include "game/progression/RecipeGameplayUIService.hpp"

void MissionRecipe::Construct()
{
    _events->AddListener<&MissionRecipe::OnMissionChanged>(this);
    _events->AddListener<&MissionRecipe::OnTaskProgress>(this);
    _events->AddListener<&MissionRecipe::OnCraftingStarted>(this);
    _events->AddListener<&MissionRecipe::OnBuildingUpgraded>(this);
}

void MissionRecipe::OnMissionChanged(const PlayerJourneyMissionChangedEvent& event)
{
    const PlayerTaskInfo* const task = event.playerTaskInfo;
    if (!task || task->IsReadyToClaim())
        return;
    if (const PinnedRecipe recipe = Find(task->GetRow()))
        _pins->Pin(recipe, TrackRecipeReason::PlayerTask);
}

// The player's own pin stays. A finished mission takes its recipe off, but not that of a building: a bridge that was
// found is still to be repaired.
void MissionRecipe::OnTaskProgress(const PlayerTaskProgressEvent& event)
{
    const PinnedRecipe recipe = Find(event.playerTaskInfo.GetRow());
    if (!event.playerTaskInfo.IsComplete())
    {
        if (!_pins->GetPinned())
            _pins->Pin(recipe, TrackRecipeReason::PlayerTask);
    }
    else if (recipe.itemId != ItemId::None && _pins->IsPinned(recipe))
        _pins->Remove();
}

// Work has begun. If the player's own pin has gone with it, the mission's comes back, unless that is what was begun.
void MissionRecipe::PinAgain(BuildingId built)
{
    const PlayerTaskRow* const task = _journey->GetUnfinishedTask();
    if (!task || _pins->GetPinned())
        return;
    const PinnedRecipe recipe = Find(*task);
    const CraftingRecipeStackInfo* const stack = _crafters->FindRecipe(recipe.itemId);
    const bool isBegun = stack ? _crafters->IsPaid(*stack) : recipe.buildingId == built;
    if (!isBegun)
        _pins->Pin(recipe, TrackRecipeReason::PlayerTask);
}

PinnedRecipe MissionRecipe::Find(const PlayerTaskRow& task)
{
    if (!task.autoTrackRecipe)
        return {};
    if (task.buildingId != BuildingId::None)
        return {.buildingId = task.buildingId};
    if (!task.itemIds.empty())
        return {.itemId = task.itemIds.front()};
    // One that leads to a building has its name as the marker: he shall know what that takes before he is there.
    return {.buildingId = FromName<BuildingId>(task.targetLocationMarkerId).value_or(BuildingId::None)};
}
