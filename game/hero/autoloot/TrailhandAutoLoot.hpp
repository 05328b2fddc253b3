// While it is switched on, the hero goes to the nearest thing that he can reach and take, takes it, and looks for the
// next: an item, something to gather, a chest, cattle, a foe. Whatever the player does with him ends it.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/StateMachine.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/scene/GameObject.hpp"

class AutoLootable;
class Clocks;
class Config;
class EquipmentService;
class EventManager;
class ItemsService;
class Physics;
class PlayerInputController;
class SaddlebagService;
class TrailhandAutoLootMovementController;
class TrailhandEntity;
class TrailhandGatherController;
class TrailhandInventoryController;
class TrailhandService;
class TrailhandSkillController;

class TrailhandAutoLoot : public Component
{
public:
    static void Describe(Fields<TrailhandAutoLoot>& fields);

protected:
    void Awake() override;
    void Start() override;
    void Update() override;

private:
    enum class State
    {
        Idle,
        FindLootable,
        MoveToLootable,
        GetLoot,
        WaitingForLootable
    };
    struct Candidate
    {
        Ref<AutoLootable> lootable;
        float distance; // in a straight line
    };

    void OnSwitched(bool isActive);
    void SwitchOff();

    void FindLootable();
    void ClearSearch();
    bool CanTake(const AutoLootable& lootable) const { return HasMeansFor(lootable) && HasRoomFor(lootable); }
    bool HasMeansFor(const AutoLootable& lootable) const;
    bool HasRoomFor(const AutoLootable& lootable) const;
    void TellWhetherFull(bool isSomethingLeft);
    bool IsLeftAlone(const AutoLootable& lootable) const;
    void LeaveTargetAlone();
    void AskForNextWay();
    void Judge(const Candidate& candidate, const Path& path);
    void Choose();

    void MoveToLootable();
    void GiveUpCattle();
    void GetLoot();
    void WatchLoot();
    void WaitForLootable();
    void SearchIn(float seconds);
    float GetSqrDistance() const;

    Needed<TrailhandEntity> _trailhand;
    Needed<TrailhandAutoLootMovementController> _movement;
    Needed<const TrailhandGatherController> _gathering;
    Needed<const TrailhandSkillController> _skills;
    Needed<TrailhandInventoryController> _inventory;
    Needed<TrailhandService> _service;
    Needed<const ItemsService> _items;
    Needed<SaddlebagService> _saddlebag;
    Needed<EquipmentService> _equipment;
    Needed<PlayerInputController> _input;
    Needed<PathFinder> _paths;
    Needed<const Physics> _physics;
    Needed<const Config> _config;
    Needed<const Clocks> _clocks;
    Needed<DelayedCalls> _calls;
    Needed<EventManager> _events;

    float _findNewLootableInterval = 2;              // seconds
    float _pathMinDistanceToReachesTheTarget = 1.5f; // squared
    StateMachine<State> _states;
    std::vector<Candidate> _candidates; // the nearest last
    PathTicket _question = 0;
    float _closestPathLength = 0;
    Ref<AutoLootable> _target;
    float _distanceWhenLootStarted = 0; // squared
    float _idle = 0;                    // seconds that he has stood beside it and done nothing
    struct LeftAlone
    {
        Ref<AutoLootable> lootable;
        double until; // game time
    };
    std::vector<LeftAlone> _leftAlone; // he went there, and could not take them
    bool _isFullTold = false;
    bool _isNoLootToastShowed = false;
    DelayedCall _chase, _nextSearch;
};
