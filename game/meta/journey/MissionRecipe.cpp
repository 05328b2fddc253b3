#include "game/meta/journey/MissionRecipe.hpp"

#include "game/meta/journey/PlayerJourneyService.hpp"
#include "game/progression/CraftersService.hpp"
#include "game/progression/RecipeGameplayUIService.hpp"

void MissionRecipe::Construct()
{
    _events->AddListener<&MissionRecipe::OnMissionChanged>(this);
    _events->AddListener<&MissionRecipe::OnTaskProgress>(this);
    ListenTo<CraftingStartedEvent, BuildingUpgradedEvent>(*_events, *this, &MissionRecipe::OnWorkBegun);
}

void MissionRecipe::OnMissionChanged(const PlayerJourneyMissionChangedEvent& event)
{
    const PlayerTaskInfo* const task = event.playerTaskInfo;
    if (!task || task->IsReadyToClaim())
        return;
    if (const PinnedRecipe recipe = Find(task->GetRow()))
        _pins->Pin(recipe, TrackRecipeReason::PlayerTask);
}

// What the player has pinned meanwhile stays. What he found instead of making it, nobody has to make any more.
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

// His own pin has gone with that: the mission's takes its place again, unless it is the one that is made.
void MissionRecipe::OnWorkBegun()
{
    const PlayerTaskInfo* const task = _journey->GetCurrentPlayerTaskInfo();
    if (!task || task->IsComplete() || _pins->GetPinned())
        return;
    const PinnedRecipe recipe = Find(task->GetRow());
    const CraftingRecipeStackInfo* const stack = _crafters->FindRecipe(recipe.itemId);
    if (!stack || !_crafters->IsPaid(*stack))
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
