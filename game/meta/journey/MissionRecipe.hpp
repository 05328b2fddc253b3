// A mission that wants something made or built pins its recipe to the display.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Journey.hpp"

class RecipeGameplayUIService;

class MissionRecipe : public Owner
{
public:
    void Construct();

private:
    void OnMissionChanged(const PlayerJourneyMissionChangedEvent& event);

    Needed<EventManager> _events;
    Needed<RecipeGameplayUIService> _pins;
};
