// Brings the player's mules into a level that has a yard, as soon as they are his.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Levels.hpp"
#include "game/contracts/ids/CreatureIds.hpp"

#include <set>

class GameplayManagementService;
class MuleService;
class Templates;

class MuleSpawner : public Owner
{
public:
    void Construct();

private:
    void OnLevelLoaded(const GameLevelLoadedEvent& event);
    void Spawn(CompanionId mule);

    Needed<EventManager> _events;
    Needed<MuleService> _mules;
    Needed<GameplayManagementService> _gameplay;
    Needed<Templates> _templates;
    std::set<CompanionId> _spawned; // each comes once
    bool _isLevelReady = false;
};
