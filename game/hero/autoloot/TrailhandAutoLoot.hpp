// While it is switched on, the hero goes to the nearest thing that he can reach and take, takes it, and looks for the
// next: an item, something to gather, a chest, cattle, a foe. Whatever the player does with him ends it.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/StateMachine.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/scene/GameObject.hpp"

class AutoLootable;
class EquipmentService;
class EventManager;
class IConfigService;
class Physics;
class PlayerInputController;
class SaddlebagService;
class TrailhandAutoLootMovementController;
class TrailhandEntity;
class TrailhandGatherController;
class TrailhandService;
struct TrailhandKilledEvent;

class TrailhandAutoLoot : public Component
{
public:
    static void Describe(Fields<TrailhandAutoLoot>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(TrailhandEntity& trailhand, TrailhandAutoLootMovementController& movement,
                   const TrailhandGatherController& gathering, TrailhandService& service, SaddlebagService& saddlebag,
                   EquipmentService& equipment, PlayerInputController& input, PathFinder& paths, const Physics& physics,
                   IConfigService& config, DelayedCalls& calls, EventManager& events);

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
    void OnKilled(const TrailhandKilledEvent&) { SwitchOff(); }
    void SwitchOff();

    void FindLootable();
    void ClearSearch();
    bool CanTake(const AutoLootable& lootable) const;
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

    TrailhandEntity* _trailhand = nullptr;
    TrailhandAutoLootMovementController* _movement = nullptr;
    const TrailhandGatherController* _gathering = nullptr;
    TrailhandService* _service = nullptr;
    SaddlebagService* _saddlebag = nullptr;
    EquipmentService* _equipment = nullptr;
    PlayerInputController* _input = nullptr;
    PathFinder* _paths = nullptr;
    const Physics* _physics = nullptr;
    IConfigService* _config = nullptr;
    DelayedCalls* _calls = nullptr;
    EventManager* _events = nullptr;

    float _findNewLootableInterval = 2;              // seconds
    float _pathMinDistanceToReachesTheTarget = 1.5f; // squared
    StateMachine<State> _states;
    std::vector<Candidate> _candidates; // the nearest last
    PathTicket _question = 0;
    float _closestPathLength = 0;
    Ref<AutoLootable> _target;
    float _distanceWhenLootStarted = 0; // squared
    bool _isNoLootToastShowed = false;
    DelayedCall _chase, _nextSearch;
};
