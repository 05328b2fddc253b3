#include "game/hero/autoloot/TrailhandAutoLoot.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/physics/Physics.hpp"
#include "game/actors/AutoLootable.hpp"
#include "game/actors/PhysicsLayers.hpp"
#include "game/actors/WorldItem.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/config/settings/AutoLootSettings.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "game/hero/ITrailhandTrigger.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/TrailhandInventoryController.hpp"
#include "game/hero/TrailhandSkillController.hpp"
#include "game/hero/autoloot/TrailhandAutoLootMovementController.hpp"
#include "game/hero/gathering/TrailhandGatherController.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"
#include "game/input/PlayerInputController.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/saddlebag/SaddlebagService.hpp"
#include "game/progression/TrailhandService.hpp"

namespace
{
constexpr std::size_t MostCandidates = 40;
// What falls out of a tree or a chest lands meanwhile, and he takes it before he leaves.
constexpr float TimeForLootToFall = 0.9f;
// Beside something that nothing happens with, behind a fence perhaps. Then he leaves it alone for a while.
constexpr float PatienceWithLoot = 2;
constexpr double TimeToLeaveAlone = 20;
} // namespace

void TrailhandAutoLoot::Describe(Fields<TrailhandAutoLoot>& fields)
{
    fields.Add<&TrailhandAutoLoot::_findNewLootableInterval>("findNewLootableInterval", AtLeast(0.1));
    fields.Add<&TrailhandAutoLoot::_pathMinDistanceToReachesTheTarget>("pathMinDistanceToReachesTheTarget");
}

void TrailhandAutoLoot::Awake()
{
    _states.AddState(State::Idle, [this] {
        _movement->StopMoving();
        ClearSearch();
        _isNoLootToastShowed = _isFullTold = false;
    });
    _states.AddState(State::FindLootable, [this] { FindLootable(); });
    _states.AddState(
        State::MoveToLootable, [this] { MoveToLootable(); },
        [this] {
            if (!_target || !CanTake(*_target))
                _states.SetState(State::FindLootable);
        });
    _states.AddState(State::GetLoot, [this] { GetLoot(); }, [this] { WatchLoot(); });
    _states.AddState(State::WaitingForLootable, [this] { WaitForLootable(); });
    _input->moveStarted.Listen(*this, [this] { SwitchOff(); }); // a finger at rest on the stick, too
    ListenTo<TrailhandKilledEvent>(*_events, *this, &TrailhandAutoLoot::SwitchOff);
}

void TrailhandAutoLoot::Start()
{
    _service->GetIsAutoLootActive().Bind<&TrailhandAutoLoot::OnSwitched>(this);
}

void TrailhandAutoLoot::OnSwitched(bool isActive)
{
    _states.SetState(isActive ? State::FindLootable : State::Idle);
}

void TrailhandAutoLoot::SwitchOff()
{
    _service->SetAutoLootState(false);
}

void TrailhandAutoLoot::Update()
{
    if (_states.GetState() != State::Idle && (_input->GetMoveInput() != Vector2(0) || _input->GetSprint().IsPressed()))
        SwitchOff();
    _states.Update();
}

// --- looking for something

void TrailhandAutoLoot::ClearSearch()
{
    _paths->Cancel(_question);
    _chase.Cancel();
    _nextSearch.Cancel();
    _candidates.clear();
    _closestPathLength = std::numeric_limits<float>::max();
    _target = nullptr;
}

// The tool, the key, the weapon.
bool TrailhandAutoLoot::HasMeansFor(const AutoLootable& lootable) const
{
    const GameObject& object = lootable.GetObject();
    if (!lootable.IsLootable())
        return false;
    switch (lootable.GetType())
    {
    case AutoLootableType::ItemSource:
    {
        const auto* const source = object.FindInParents<IItemSource>(Search::All);
        return source && _gathering->HasTool(source->GetRow().gatherToolType);
    }
    case AutoLootableType::Item:
        return true;
    case AutoLootableType::Chest:
    {
        const auto* const chest = object.FindInParents<IAutomaticInteractable>(Search::All);
        return chest && chest->HasWhatItTakes();
    }
    case AutoLootableType::Cattle:
        return !_trailhand->GetLasso().IsOverCapacityLimit();
    case AutoLootableType::Enemy:
        return _equipment->FindStack(ItemSpecificType::Weapon) != nullptr;
    default:
        return false;
    }
}

// Of a source, for all that surely falls out of it.
bool TrailhandAutoLoot::HasRoomFor(const AutoLootable& lootable) const
{
    const GameObject& object = lootable.GetObject();
    if (const auto* const item = object.FindInParents<WorldItem>(Search::All))
        return _saddlebag->CanTake(item->GetStack());
    const auto* const source = object.FindInParents<IItemSource>(Search::All);
    if (!source)
        return true;
    const std::vector<ItemId>& loot = source->GetGuaranteedItems();
    return std::ranges::all_of(loot, [&](ItemId item) {
        return _items->GetRoom(ItemContainerType::Saddlebag, item, 0) >= std::ranges::count(loot, item) ||
               _equipment->IsFreeFor(item);
    });
}

void TrailhandAutoLoot::TellWhetherFull(bool isSomethingLeft)
{
    if (isSomethingLeft && !_isFullTold)
        _inventory->TellFull();
    _isFullTold = isSomethingLeft;
}

bool TrailhandAutoLoot::IsLeftAlone(const AutoLootable& lootable) const
{
    return std::ranges::find(_leftAlone, &lootable, [](const LeftAlone& each) { return each.lootable.Get(); }) !=
           _leftAlone.end();
}

void TrailhandAutoLoot::LeaveTargetAlone()
{
    if (_target)
        _leftAlone.push_back({_target, _clocks->Get(Clock::Game) + TimeToLeaveAlone});
    _states.SetState(State::FindLootable);
}

void TrailhandAutoLoot::FindLootable()
{
    _movement->StopMoving();
    ClearSearch();
    Physics::Found found;
    _physics->FindInCircle(_trailhand->GetPosition(), _config->autoLootSettings.autoLootSearchRadius,
                           MaskOf(PhysicsLayers::AutoLootable), found);
    std::erase_if(_leftAlone, [now = _clocks->Get(Clock::Game)](const LeftAlone& each) {
        return !each.lootable || each.until <= now;
    });
    bool isSomethingLeft = false;
    for (Collider* const collider : found)
    {
        auto* const lootable = collider->GetObject().Find<AutoLootable>();
        if (!lootable || IsLeftAlone(*lootable) || !HasMeansFor(*lootable))
            continue;
        if (HasRoomFor(*lootable))
            _candidates.push_back({lootable, glm::distance(lootable->GetLootPosition(), _trailhand->GetPosition())});
        else
            isSomethingLeft = true;
    }
    TellWhetherFull(isSomethingLeft);
    std::ranges::stable_sort(_candidates, std::greater(), &Candidate::distance);
    if (_candidates.size() > MostCandidates)
        _candidates.erase(_candidates.begin(), _candidates.end() - MostCandidates);
    AskForNextWay();
}

// No way is shorter than the straight one, so the rest need not be asked for once it is longer than the best.
void TrailhandAutoLoot::AskForNextWay()
{
    while (!_candidates.empty() && !_candidates.back().lootable)
        _candidates.pop_back();
    if (_candidates.empty() || _candidates.back().distance >= _closestPathLength)
        return Choose();
    const Candidate next = _candidates.back();
    _candidates.pop_back();
    _question = _paths->Find(*this, _trailhand->GetPosition(), next.lootable->GetLootPosition(),
                             [this, next](const Path& path) {
                                 Judge(next, path);
                                 AskForNextWay();
                             });
}

void TrailhandAutoLoot::Judge(const Candidate& candidate, const Path& path)
{
    if (!candidate.lootable || !path.IsFound() || path.GetLength() >= _closestPathLength)
        return;
    const Vector2 missed = candidate.lootable->GetLootPosition() - path.points.back();
    if (glm::dot(missed, missed) >= _pathMinDistanceToReachesTheTarget)
        return;
    _closestPathLength = path.GetLength();
    _target = candidate.lootable;
}

void TrailhandAutoLoot::Choose()
{
    if (!_target)
        return _states.SetState(State::WaitingForLootable);
    _isNoLootToastShowed = false;
    _states.SetState(State::MoveToLootable);
}

void TrailhandAutoLoot::WaitForLootable()
{
    if (!std::exchange(_isNoLootToastShowed, true) && !_isFullTold)
        _events->Ask(ShowToastMessageEvent{"TOAST_AUTO_LOOT_STOP"});
    SearchIn(_findNewLootableInterval);
}

void TrailhandAutoLoot::SearchIn(float seconds)
{
    _calls->Replace(_nextSearch, *this, Clock::Game, static_cast<double>(seconds),
                    [this] { _states.SetState(State::FindLootable); });
}

// --- taking it

void TrailhandAutoLoot::MoveToLootable()
{
    if (!_target || !CanTake(*_target))
        return _states.SetState(State::FindLootable);
    _movement->SetupNewTarget(*_target, [this] { _states.SetState(State::GetLoot); });
    if (_target->GetType() == AutoLootableType::Cattle && !_chase.IsPending())
        _chase = _calls->In(*this, Clock::Game,
                            static_cast<double>(_config->autoLootSettings.autoLootChaseCattleMaxDuration),
                            [this] { GiveUpCattle(); });
}

// It is left alone until somebody has had it on a rope.
void TrailhandAutoLoot::GiveUpCattle()
{
    if (_target)
        _target->SetLootable(false);
    _states.SetState(State::FindLootable);
}

float TrailhandAutoLoot::GetSqrDistance() const
{
    const Vector2 way = _target->GetLootPosition() - _trailhand->GetPosition();
    return glm::dot(way, way);
}

void TrailhandAutoLoot::GetLoot()
{
    if (!_target || _target->GetType() == AutoLootableType::Item) // it is on its way to him, if he can have it
        return LeaveTargetAlone();
    _distanceWhenLootStarted = GetSqrDistance();
    _idle = 0;
}

// His other skills take it while he stands there.
void TrailhandAutoLoot::WatchLoot()
{
    if (_nextSearch.IsPending())
        return;
    if (_target && CanTake(*_target))
    {
        const bool isAtWork = _skills->IsBusy();
        _idle = isAtWork ? 0 : _idle + _clocks->GetDelta();
        // A tree does not run away: he has stepped beside it, or fells the one next to it first.
        const bool canRun =
            _target->GetType() == AutoLootableType::Cattle || _target->GetType() == AutoLootableType::Enemy;
        if (_idle > PatienceWithLoot)
            LeaveTargetAlone();
        else if (GetSqrDistance() > _distanceWhenLootStarted + 0.01f && (canRun || !isAtWork))
            _states.SetState(State::MoveToLootable);
        return;
    }
    const bool isEmptied = _target && (_target->GetType() == AutoLootableType::ItemSource ||
                                       _target->GetType() == AutoLootableType::Chest);
    SearchIn(isEmptied ? TimeForLootToFall : 0);
}
