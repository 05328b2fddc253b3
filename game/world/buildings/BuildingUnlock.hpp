// A building that waits for a level of the hero: the lock over it, the look at it when the time has come, and the step
// that then comes by itself, as gates open. It is asked whenever something may have changed, so that none is missed.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Promise.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/Home.hpp"

class BuildingUpgradeSign;
class BuildingsService;
class CommandController;
class Feedbacks;
class IPlayerAttention;
class LevelLockDisplay;
class UpgradeableBuilding;

class BuildingUnlock : public Component
{
public:
    static void Describe(Fields<BuildingUnlock>& fields);

protected:
    void Start() override;

private:
    void OnUpgraded(const BuildingUpgradedEvent& event);
    void Review();
    Promise<> Show();
    void Unlock();

    Needed<BuildingsService> _buildings;
    Needed<IPlayerAttention> _attention;
    Needed<CommandController> _commands;
    Needed<Feedbacks> _feedbacks;
    Needed<EventManager> _events;
    Ref<UpgradeableBuilding> _building;
    Ref<BuildingUpgradeSign> _sign;
    Ref<LevelLockDisplay> _lock;
    bool _isLockHidden = false; // there is never one over it
    bool _isLocked = false;
    bool _isShown = false; // or waits for that
};
