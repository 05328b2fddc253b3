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
class IPlayerAttention;
class ManualInteractable;
class VisualProgress;

class GoalGate : public Component
{
public:
    static void Describe(Fields<GoalGate>& fields);

    GoalGateId GetId() const { return _id; }

protected:
    void Start() override;

private:
    void OnSeen(const GameLevelLoadedTransitionFinishedEvent&) { ShowProgress().IgnoreErrors(); }
    Promise<> ShowProgress();
    void LookAtIt();
    void LevelUp();
    void Use();

    Needed<GoalGateService> _gates;
    Needed<CommandController> _commands;
    Needed<const GameplayManagementService> _gameplay;
    Needed<IPlayerAttention> _attention;
    Needed<Feedbacks> _feedbacks;
    Needed<EventManager> _events;
    GoalGateId _id = GoalGateId::None;
    TrailhandSpawnLocationId _location = TrailhandSpawnLocationId::None; // none: the map takes the nearest it knows
    Ref<VisualProgress> _look;
    std::vector<Ref<GameObject>> _steps; // one lights up with each
    Ref<ManualInteractable> _place;
    bool _isShowing = false;
};
