// Pins the recipe of a mission that wants something made or built. The pin goes when that work begins, and comes back
// if the mission wants more. It also comes back once the player's own pin has gone, and goes once he found or bought
// what he was to make.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Crafting.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/Journey.hpp"

class CraftersService;
class RecipeGameplayUIService;
struct PinnedRecipe;
struct PlayerTaskRow;

class MissionRecipe : public Owner
{
public:
    void Construct();

    // None for a mission that has none.
    static PinnedRecipe Find(const PlayerTaskRow& task);

private:
    void OnMissionChanged(const PlayerJourneyMissionChangedEvent& event);
    void OnTaskProgress(const PlayerTaskProgressEvent& event);
    void OnCraftingStarted(const CraftingStartedEvent&) { PinAgain(BuildingId::None); }
    void OnBuildingUpgraded(const BuildingUpgradedEvent& event) { PinAgain(event.buildingId); }
    void PinAgain(BuildingId built);

    Needed<EventManager> _events;
    Needed<RecipeGameplayUIService> _pins;
    Needed<const IPlayerJourney> _journey;
    Needed<const CraftersService> _crafters;
};
