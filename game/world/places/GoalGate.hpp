// A gate that opens step by step, each time with the camera on it. Open, it shows the map of the world.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Promise.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Levels.hpp"
#include "game/contracts/ids/SpawnLocationIds.hpp"
#include "game/contracts/ids/WorldIds.hpp"

class CommandController;
class Feedbacks;
class GameplayManagementService;
class GoalGateService;
class ManualInteractable;

class GoalGate : public Component
{
public:
    static void Describe(Fields<GoalGate>& fields);

protected:
    void Start() override;

private:
    void ShowLevel();
    void OnSeen(const GameLevelLoadedTransitionFinishedEvent&) { CheckProgress(); }
    void CheckProgress();
    void LevelUp();
    void Use();

    Needed<GoalGateService> _gates;
    Needed<CommandController> _commands;
    Needed<Feedbacks> _feedbacks;
    Needed<GameplayManagementService> _gameplay;
    Needed<EventManager> _events;
    GoalGateId _id = GoalGateId::None;
    TrailhandSpawnLocationId _location = TrailhandSpawnLocationId::None; // as the map knows it
    std::vector<Ref<GameObject>> _steps;                                 // one lights up with each
    Ref<GameObject> _opened;
    Ref<ManualInteractable> _place;
    bool _isShowing = false;
};
