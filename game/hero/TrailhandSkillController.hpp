// Decides each frame which of the hero's skills is used: the first in the list that can be, unless the one in use says
// no.
#pragma once

#include "engine/scene/GameObject.hpp"
#include "game/contracts/Actors.hpp"
#include "game/hero/ITrailhandSkill.hpp"

class EventManager;
class InputService;
class StaminaController;
class TrailhandGatherController;
class TrailhandLassoController;
class TrailhandWeaponController;

class TrailhandSkillController : public Component
{
public:
    void Construct() override;

    // He shoots, ropes or gathers.
    bool IsBusy() const { return _activeSkill != nullptr; }
    bool ShouldBlockSprint() const { return _activeSkill && _activeSkill->ShouldBlockSprint(); }

protected:
    void Awake() override;
    void Update() override;

private:
    void OnIdleStarted(ITrailhandSkill& skill);
    void OnTrailhandKilled(const TrailhandKilledEvent&);

    Needed<TrailhandWeaponController> _weapons;
    Needed<TrailhandLassoController> _lasso;
    Needed<TrailhandGatherController> _gathering;
    Needed<EventManager> _events;
    Needed<InputService> _inputs;
    Needed<const StaminaController> _stamina;
    std::vector<ITrailhandSkill*> _skills; // parts of the same hero, most urgent first
    ITrailhandSkill* _activeSkill = nullptr;
};
