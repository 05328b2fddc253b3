// The hero takes trees, rocks and bushes apart by standing beside them: with his hand, or with the tool he wears. Of
// several he begins with the one he came to first, as far as he has the tool for it.
#pragma once

#include "engine/base/Hold.hpp"
#include "engine/base/StateMachine.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/ItemSources.hpp"
#include "game/hero/ITrailhandSkill.hpp"

class Clocks;
class EquipmentService;
class EventManager;
class IStatsService;
class Localization;
class Physics;
class TrailhandEntity;
class TrailhandStateController;
struct EquipmentChangedEvent;

class TrailhandGatherController : public Component, public ITrailhandSkill
{
public:
    bool IsIdle() const override { return _states.GetState() == State::Idle; }
    // He goes on working while a popup is read.
    bool CanUseWhenInputIsDisabled() const override { return true; }
    bool ShouldBlockSprint() const override { return true; }
    bool CanBeInterruptedBySkill(const ITrailhandSkill& other) const override;
    bool TryPerform() override;
    void Interrupt() override;

    bool HasTool(ItemSpecificType tool) const;
    // What he works with at this moment; None if he doesn't.
    ItemSpecificType GetToolAtWork() const { return _toolAtWork; }
    Signal<ItemSpecificType> toolAtWorkChanged;

protected:
    void Awake() override;
    void OnEnable() override;
    void Update() override { _states.Update(); }
    void OnDisable() override;

private:
    enum class State
    {
        Idle,
        PreparingGathering,
        Gathering,
        GatheringFinished,
        GatheringInterrupted
    };

    void OnStopped(const TrailhandStoppedInItemSourceEvent& event);
    void OnExited(const TrailhandExitedItemSourceEvent& event);
    void OnGathered(const ItemSourceGatheringFinishedEvent& event);
    void OnEquipmentChanged(const EquipmentChangedEvent& event);
    void OnMovementStarted();
    void TellMissingTool(IItemSource& source);

    void Gather();
    void StepBeside(const IItemSource& source);
    void Finish();
    void Abandon();
    void StopGather();
    int GetToolPower(ItemSpecificType tool) const;
    void SetToolAtWork(ItemSpecificType tool);

    Needed<TrailhandEntity> _trailhand;
    Needed<TrailhandStateController> _state;
    Needed<EquipmentService> _equipment;
    Needed<IStatsService> _stats;
    Needed<const Localization> _texts;
    Needed<const Clocks> _clocks;
    Needed<const Physics> _physics;
    Needed<Tweens> _tweens;
    Needed<EventManager> _events;

    StateMachine<State> _states;
    std::vector<Ref<IItemSource>> _inRange; // as he stopped at them
    Ref<IItemSource> _target;               // one of these
    ItemSpecificType _toolAtWork = ItemSpecificType::None;
    double _gathersAt = 0;
    Hold _onFoot;
    Tween _step;

    Ref<IItemSource> _lastToldSource; // that he has no tool for
    double _lastToldAt = 0;
};
