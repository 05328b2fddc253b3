// The hero's mule. Whenever he has cattle on his rope, or something in his saddlebag that goes home by itself, the mule
// comes for as much of it as it can take, brings it to the nearest yard, and waits there.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/StateMachine.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/scene/Refreshing.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/Input.hpp"
#include "game/contracts/Items.hpp"
#include "game/contracts/Levels.hpp"
#include "game/world/companions/CompanionEntity.hpp"

class AutomaticItemTransfer;
class Config;
class DeliverArea;
class ItemsService;
class MuleLassoController;
class MuleService;

class MuleEntity : public Refreshing<CompanionEntity>
{
public:
    enum class MuleState
    {
        None,
        Idle,
        TeleportToDeliveryArea,
        FindTrailhand,
        LoadMule,
        FindDeliveryArea,
        UnloadMule
    };

    MuleState GetState() const { return _states.GetState(); }
    bool IsLoaded() const { return _isLoaded; }

protected:
    void Awake() override;
    void Start() override;
    void Refresh() override;

private:
    using State = MuleState;

    void OnInputChanged(const InputStateChangedEvent& event);
    void OnStatChanged(const TrailhandStatChangedEvent& event);
    void OnLevelLoaded(const GameLevelLoadedEvent&) { _states.SetState(State::TeleportToDeliveryArea); }
    void OnItemsArrived();

    float GetSpeed() const;
    float GetDragCapacity() const;
    bool CanTakeItems() const;
    bool HasWork() const;
    void Load();
    bool LoadCattle();
    void Unload();
    void SetLoaded(bool isLoaded);

    // The yard with the shortest way from there. `found` is not called if none can be reached.
    void SearchDeliveryArea(Vector2 from, std::function<void()> found);
    void AskForNextWay();
    void SearchAgain();
    Vector2 GetDeliveryPoint(const DeliverArea& area) const;

    Needed<MuleLassoController> _lasso;
    Needed<AutomaticItemTransfer> _transfer;
    Needed<MuleService> _mules;
    Needed<ItemsService> _items;
    Needed<IStatsService> _stats;
    Needed<const Config> _config;
    Needed<PathFinder> _paths;
    Needed<GameplayManagementService> _gameplay;
    Needed<DelayedCalls> _calls;

    StateMachine<State> _states;
    DelayedCall _nextSearch;
    bool _isLoaded = false;
    bool _canPlayerAct = true;

    struct Candidate
    {
        Ref<DeliverArea> area;
        float distance; // as the crow flies: no way is shorter
    };
    struct Search
    {
        Vector2 from{0};
        std::vector<Candidate> rest; // the farthest first
        float bestLength = 0;
        Ref<DeliverArea> best;
        std::function<void()> found;
        PathTicket ticket = 0;
    } _search;
    Ref<DeliverArea> _area; // where it unloads
};
