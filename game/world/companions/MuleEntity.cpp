#include "game/world/companions/MuleEntity.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/rows/CreatureRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/settings/MountSettings.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/mule/MuleService.hpp"
#include "game/world/companions/MuleLasso.hpp"
#include "game/world/delivery/DeliverArea.hpp"
#include "game/world/zones/AutomaticItemTransfer.hpp"

namespace
{
constexpr float ReachedDistance = 2.24f; // a way that ends farther from the yard leads to its wrong side
constexpr double TimeToNextSearch = 2;   // after one that found no way: a gate may open meanwhile
} // namespace

void MuleEntity::Awake()
{
    CompanionEntity::Awake();
    _states.AddState(State::None);
    _states.AddState(State::Idle, [this] { NoteChange(); });
    _states.AddState(State::TeleportToDeliveryArea, [this] {
        const TrailhandEntity* const hero = GetTrailhand();
        SearchDeliveryArea(hero ? hero->GetPosition() : GetPosition(), [this] {
            TeleportTo(GetDeliveryPoint(*_area));
            _states.SetState(_isLoaded ? State::UnloadMule : State::Idle);
        });
    });
    _states.AddState(State::FindTrailhand, [this] {
        const auto hero = [this]() -> std::optional<Vector2> {
            const TrailhandEntity* const trailhand = GetTrailhand();
            return trailhand ? std::optional(trailhand->GetPosition()) : std::nullopt;
        };
        MoveTo(hero, [this] { _states.SetState(GetTrailhand() ? State::LoadMule : State::FindDeliveryArea); });
    });
    _states.AddState(State::LoadMule, [this] { Load(); });
    _states.AddState(State::FindDeliveryArea, [this] {
        StopMoving();
        SearchDeliveryArea(GetPosition(), [this] {
            const auto point = [this]() -> std::optional<Vector2> {
                return _area ? std::optional(GetDeliveryPoint(*_area)) : std::nullopt;
            };
            MoveTo(point, [this] { _states.SetState(_isLoaded ? State::UnloadMule : State::Idle); });
        });
    });
    _states.AddState(State::UnloadMule, [this] { Unload(); });
    // What was asked for the state before is of no use to the next one.
    _states.stateChanged.Listen(*this, [this](State) {
        _paths->Cancel(std::exchange(_search.ticket, 0));
        _nextSearch.Cancel();
    });

    _states.SetState(State::None);

    EventManager& events = GetEvents();
    ListenTo<CattleAttachedEvent, CattleDetachedFromTrailhandEvent, ItemAssignedEvent, ItemRemovedEvent>(
        events, *this, &MuleEntity::NoteChange);
    events.AddListener<&MuleEntity::OnInputChanged>(this);
    events.AddListener<&MuleEntity::OnStatChanged>(this);
    _transfer->finished.AddListener<&MuleEntity::OnItemsArrived>(this);
}

void MuleEntity::Start()
{
    SetMovementSpeed(GetSpeed());
    SetCloseEnoughDistance(_config->mountSettings.muleMovementCloseEnoughDistance);
    _mules->SetUp(GetId());
    _transfer->SetDestination(MuleService::GetContainer(GetId()));
    GetEvents().AddListener<&MuleEntity::OnLevelLoaded>(this);
    _states.SetState(State::TeleportToDeliveryArea);
    GetEvents().Raise(CompanionSpawnedEvent{GetId()});
}

// --- what it can do

float MuleEntity::GetSpeed() const
{
    const MountSettings& settings = _config->mountSettings;
    return (GetId() == CompanionId::MulePremium ? settings.premiumMuleMovementSpeed : settings.muleMovementSpeed) *
           _stats->GetMuleSpeedMultiplier();
}

float MuleEntity::GetDragCapacity() const
{
    const MountSettings& settings = _config->mountSettings;
    return (GetId() == CompanionId::MulePremium ? settings.premiumMuleDragCapacityBase
                                                : settings.muleDragCapacityBase) *
           _stats->GetMuleDragCapacityMultiplier();
}

void MuleEntity::OnStatChanged(const TrailhandStatChangedEvent& event)
{
    if (event.statId == TrailhandStatId::MuleSpeed)
        SetMovementSpeed(GetSpeed());
}

// --- when it comes

// Only for what it has room for.
bool MuleEntity::CanTakeItems() const
{
    if (_stats->GetMuleSaddlebagCapacity() < 1)
        return false;
    const auto fits = [this](const ItemStack& stack) {
        const ItemInfo info = _items->GetInfo(stack.itemId);
        return info && info.item->autoTransfer &&
               _items->GetRoom(MuleService::GetContainer(GetId()), stack.itemId, stack.level) > 0;
    };
    return std::ranges::any_of(_items->GetStacks(ItemContainerType::Saddlebag), fits);
}

bool MuleEntity::HasWork() const
{
    const TrailhandEntity* const hero = GetTrailhand();
    return hero && (hero->GetLasso().IsCarryingCattle() || CanTakeItems());
}

void MuleEntity::OnInputChanged(const InputStateChangedEvent& event)
{
    if (!Includes(event.inputType, InputType::Player))
        return;
    _canPlayerAct = event.isEnabled;
    NoteChange();
}

// Whether it comes or goes home. It waits for a player who cannot act, and thinks again once he can.
void MuleEntity::Refresh()
{
    if (!_canPlayerAct)
        return;
    const State state = _states.GetState();
    const bool isFree = state == State::Idle || state == State::FindDeliveryArea;
    if (isFree && !_isLoaded && HasWork())
        _states.SetState(State::FindTrailhand);
    else if (state == State::FindTrailhand && !HasWork())
        _states.SetState(State::FindDeliveryArea);
}

// --- taking over

void MuleEntity::Load()
{
    const bool hasCattle = LoadCattle();
    const bool hasItems =
        CanTakeItems() && _transfer->Transfer(ItemContainerType::Saddlebag, GetTrailhand()->GetObject(),
                                              _stats->GetMuleSaddlebagCapacity());
    if (hasCattle || hasItems)
        SetLoaded(true);
    if (!hasItems) // else it waits until they have arrived
        _states.SetState(State::FindDeliveryArea);
}

// The heaviest first, until it has as much as it can pull. The last one may be too much.
bool MuleEntity::LoadCattle()
{
    auto& lasso = GetTrailhand()->GetLasso();
    std::vector<CattleEntity*> cattle = lasso.GetAttachedCattle();
    std::ranges::stable_sort(cattle, std::greater(),
                             [](const CattleEntity* animal) { return animal->GetSettings().dragWeight; });
    float load = 0;
    std::size_t count = 0;
    while (count < cattle.size() && (count == 0 || load < GetDragCapacity()))
        load += cattle[count++]->GetSettings().dragWeight;
    cattle.resize(count);
    if (cattle.empty())
        return false;
    lasso.Detach(cattle);
    _lasso->CatchCattle(cattle);
    return true;
}

void MuleEntity::OnItemsArrived()
{
    if (_states.GetState() == State::LoadMule)
        _states.SetState(State::FindDeliveryArea);
}

void MuleEntity::Unload()
{
    if (_area)
    {
        GetEvents().Together([this] {
            if (const std::vector<CattleEntity*> cattle = _lasso->Release(); !cattle.empty())
                _area->CollectCattle(cattle);
        });
        _area->TransferItems(MuleService::GetContainer(GetId()), GetObject());
    }
    SetLoaded(false);
    _states.SetState(State::Idle);
}

void MuleEntity::SetLoaded(bool isLoaded)
{
    _isLoaded = isLoaded;
    GetVisuals().GetAnimator().SetTrigger(isLoaded ? EntityAnimation::ShowMuleBag : EntityAnimation::HideMuleBag);
}

// --- the way home

Vector2 MuleEntity::GetDeliveryPoint(const DeliverArea& area) const
{
    return area.GetMuleDeliveryPoint(GetId());
}

void MuleEntity::SearchDeliveryArea(Vector2 from, std::function<void()> found)
{
    _paths->Cancel(_search.ticket);
    _search = Search();
    _search.from = from;
    _search.found = std::move(found);
    for (DeliverArea* const area : _gameplay->GetDeliverAreas())
        if (const Vector2 point = GetDeliveryPoint(*area); _paths->GetGrid().AreConnected(from, point))
            _search.rest.push_back({area, glm::distance(from, point)});
    std::ranges::sort(_search.rest, std::greater(), &Candidate::distance);
    AskForNextWay();
}

void MuleEntity::SearchAgain()
{
    _nextSearch = _calls->In(*this, Clock::Game, TimeToNextSearch, [this] { _states.SetState(_states.GetState()); });
}

void MuleEntity::AskForNextWay()
{
    if (_search.rest.empty() || (_search.best && _search.rest.back().distance >= _search.bestLength))
    {
        if (!_search.best)
            return SearchAgain();
        _area = _search.best;
        return std::exchange(_search.found, nullptr)();
    }
    const Ref<DeliverArea> area = _search.rest.back().area;
    _search.rest.pop_back();
    if (!area)
        return AskForNextWay();
    const Vector2 point = GetDeliveryPoint(*area);
    _search.ticket = _paths->Find(*this, _search.from, point, [this, area, point](const Path& path) {
        const bool leadsThere = path.IsFound() && glm::distance(path.points.back(), point) <= ReachedDistance;
        if (leadsThere && (!_search.best || path.GetLength() < _search.bestLength))
        {
            _search.best = area;
            _search.bestLength = path.GetLength();
        }
        AskForNextWay();
    });
}
