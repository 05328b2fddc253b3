// A mission that wants something made or built pins its recipe to the display: when it comes and, since the pin goes
// when the work begins, each time that it wants more of it. It comes back once the player's own pin has gone, and is
// taken off once he found or bought what it makes.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Journey.hpp"

class CraftersService;
class PlayerJourneyService;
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
    void OnWorkBegun();

    Needed<EventManager> _events;
    Needed<RecipeGameplayUIService> _pins;
    Needed<const PlayerJourneyService> _journey;
    Needed<const CraftersService> _crafters;
};
