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
    void Construct(MuleService& mules, GameplayManagementService& gameplay, Templates& templates, EventManager& events);

private:
    void OnLevelLoaded(const GameLevelLoadedEvent& event);
    void Spawn(CompanionId mule);

    MuleService* _mules = nullptr;
    GameplayManagementService* _gameplay = nullptr;
    Templates* _templates = nullptr;
    std::set<CompanionId> _spawned; // each comes once
    bool _isLevelReady = false;
};
