#include "game/meta/guidance/PlayerJourneyMarkerController.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/paths/PathFinder.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/actors/WorldItem.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/CreatureRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/gathering/TrailhandGatherController.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"
#include "game/levels/PredatorCaveService.hpp"
#include "game/levels/spawners/NonPlayerEntitySpawner.hpp"
#include "game/meta/Deed.hpp"
#include "game/meta/guidance/TargetLocationMarker.hpp"
#include "game/meta/journey/HintTutorialService.hpp"
#include "game/meta/journey/MissionRecipe.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/loot/LootService.hpp"
#include "game/playerdata/record/InventoryData.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/progression/CraftersService.hpp"
#include "game/progression/RecipeGameplayUIService.hpp"
#include "game/progression/SuppliesService.hpp"
#include "game/progression/VendorStoreService.hpp"
#include "game/world/chests/Chest.hpp"
#include "game/world/delivery/DeliverArea.hpp"
#include "game/world/places/BountySignboard.hpp"
#include "game/world/places/PredatorCavePlaces.hpp"
#include "game/world/sources/ItemSource.hpp"

namespace
{
bool IsWanted(const PlayerTaskRow& task, const NonPlayerEntity& creature)
{
    return Deed{.task = task.playerTaskAction, .about = creature.GetId(), .biomeId = creature.GetBiomeId()}.Fits(task);
}
} // namespace

void PlayerJourneyMarkerController::Construct()
{
    ListenTo<DragCapacityChangedEvent, HintTutorialCurrentStepChangedEvent, PlayerJourneyMissionChangedEvent,
             PlayerTaskProgressEvent>(*_events, *this, &PlayerJourneyMarkerController::NoteChange);
    _events->Listen<ScreenTransitionStartedEvent>(*this, [this](const auto&) { _shown.Release(); });
}

void PlayerJourneyMarkerController::Tick()
{
    const double now = _clocks->Get(Clock::Game);
    if (now < _lastUpdateTime + UpdateRate && !_isToBeRefreshed)
        return;
    _lastUpdateTime = now;
    _isToBeRefreshed = false;
    if (const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity())
        LeadTo(FindNearestTarget(FindCandidates(*hero), hero->GetPosition(), _paths->GetGrid(),
                                 _shown ? _marker->target.Get() : nullptr));
}

void PlayerJourneyMarkerController::LeadTo(GameObject* target)
{
    if (!target)
        return _shown.Release();
    _marker->target = target;
    if (!_shown)
        _shown = _markers->AddTargetLocationMarker(_marker);
}

PlayerJourneyMarkerController::Candidates
PlayerJourneyMarkerController::FindCandidates(const TrailhandEntity& hero) const
{
    if (Candidates cave = FindInCave(); !cave.empty())
        return cave;
    if (!_tutorial->IsTutorialCompleted())
        return FindForTutorial(hero);
    const PlayerTaskInfo* const task = _journey->GetCurrentPlayerTaskInfo();
    if (!task || task->IsComplete())
        return {};
    switch (task->GetRow().playerTaskAction)
    {
    case PlayerTaskAction::Catch:
    case PlayerTaskAction::Deliver:
        return FindForHerding(hero, *task);
    case PlayerTaskAction::ProgressLevel: // experience comes from all that he does, and cattle is always near
        return hero.GetLasso().IsOverCapacityLimit()
                   ? FindYards()
                   : FindCattle(hero.GetLasso(), [](const CattleEntity&) { return true; });
    case PlayerTaskAction::Hunt:
        return FindPrey(task->GetRow());
    case PlayerTaskAction::OwnItem:
    case PlayerTaskAction::GetItem:
        if (Candidates trunk = FindTrunkIfFull(task->GetRow().itemIds); !trunk.empty())
            return trunk;
        if (Candidates sources = FindSources(hero, task->GetRow().itemIds); !sources.empty())
            return sources;
        return FindOwners(task->GetRow().itemIds);
    case PlayerTaskAction::ConsumeItem:
        return FindFood();
    case PlayerTaskAction::OpenChest:
        return FindChests(task->GetRow());
    case PlayerTaskAction::Trade:
        return FindTrade(hero, task->GetRow());
    case PlayerTaskAction::ClaimItem:
    case PlayerTaskAction::BuildingLevel:
        return FindSupplies(hero, MissionRecipe::Find(task->GetRow()), task->GetPendingProgress());
    case PlayerTaskAction::ReachGearScore: // what to better is his choice
        return FindSupplies(hero, {.itemId = _pins->GetPinned().itemId}, 1);
    default:
        return {};
    }
}

PlayerJourneyMarkerController::Candidates PlayerJourneyMarkerController::FindInCave() const
{
    Candidates found;
    _world->ForEach<PredatorCaveExit>([&](PredatorCaveExit& exit) {
        found = FindHunters([](const NonPlayerEntity&) { return true; });
        if (found.empty() && _caves->IsChestOpened())
            found.push_back({&exit.GetObject()});
        else if (found.empty())
            _world->ForEach<PredatorCaveChestController>(
                [&](PredatorCaveChestController& chest) { found.push_back({&chest.GetObject()}); });
    });
    return found;
}

PlayerJourneyMarkerController::Candidates
PlayerJourneyMarkerController::FindForTutorial(const TrailhandEntity& hero) const
{
    const TrailhandLassoController& lasso = hero.GetLasso();
    if (lasso.IsOverCapacityLimit() ||
        static_cast<int>(lasso.GetAttachedCattle().size()) >= _tutorial->GetCattleLeftToDeliver())
        return FindYards();
    return FindCattle(lasso, [](const CattleEntity& cattle) { return cattle.GetId() == NonPlayerEntityId::Turkey1; });
}

// Home once the rope is full, or holds all that are still to be delivered.
PlayerJourneyMarkerController::Candidates
PlayerJourneyMarkerController::FindForHerding(const TrailhandEntity& hero, const PlayerTaskInfo& task) const
{
    const auto isWanted = [&row = task.GetRow()](const CattleEntity& cattle) {
        return IsWanted(row, cattle);
    };
    const TrailhandLassoController& lasso = hero.GetLasso();
    const auto roped =
        std::ranges::count_if(lasso.GetAttachedCattle(), [&](const CattleEntity* cattle) { return isWanted(*cattle); });
    const bool hasAll =
        task.GetRow().playerTaskAction == PlayerTaskAction::Deliver && roped >= task.GetPendingProgress();
    if (lasso.IsOverCapacityLimit() || hasAll)
        return FindYards();
    return FindHerd(lasso, task.GetRow().nonPlayerEntityIds, isWanted);
}

// While none of the best cattle is there, those that it may come in place of. Who is too weak for it needs a lasso, not
// room in its herd.
PlayerJourneyMarkerController::Candidates
PlayerJourneyMarkerController::FindHerd(const TrailhandLassoController& lasso,
                                        const std::vector<NonPlayerEntityId>& kinds,
                                        const std::function<bool(const CattleEntity&)>& isWanted) const
{
    Candidates found = FindCattle(lasso, isWanted);
    if (!std::ranges::all_of(found, &TargetCandidate::isUsable))
        return found;
    for (const auto& [object, isUsable, _] :
         FindCattle(lasso, [&](const CattleEntity& cattle) { return LivesInPlaceOf(cattle, kinds); }))
        found.push_back({object, isUsable, true});
    return found;
}

PlayerJourneyMarkerController::Candidates
PlayerJourneyMarkerController::FindCattle(const TrailhandLassoController& lasso,
                                          const std::function<bool(const CattleEntity&)>& isWanted) const
{
    Candidates found;
    for (const Ref<Entity>& entity : _gameplay->GetCattleEntities())
        if (entity && entity->IsAlive())
            if (auto& cattle = static_cast<CattleEntity&>(*entity);
                !cattle.IsAttached() && !cattle.IsDomesticated() && isWanted(cattle))
                found.push_back({&cattle.GetObject(), lasso.IsStrongEnoughFor(cattle)});
    return found;
}

PlayerJourneyMarkerController::Candidates PlayerJourneyMarkerController::FindYards() const
{
    Candidates found;
    for (const DeliverArea* const area : _gameplay->GetDeliverAreas())
        found.push_back({&area->GetObject()});
    return found;
}

PlayerJourneyMarkerController::Candidates
PlayerJourneyMarkerController::FindHunters(const std::function<bool(const NonPlayerEntity&)>& isWanted) const
{
    Candidates found;
    for (const Ref<Entity>& entity : _gameplay->GetPredatorAndEnemyEntities())
        if (entity && entity->IsAlive() && isWanted(static_cast<NonPlayerEntity&>(*entity)))
            found.push_back({&entity->GetObject()});
    return found;
}

bool PlayerJourneyMarkerController::IsInLandOf(const PlayerTaskRow& task) const
{
    const GameLevel* const level = _gameplay->GetCurrentGameLevel();
    return level && (task.biomeId == BiomeId::None || task.biomeId == level->GetBiomeId());
}

PlayerJourneyMarkerController::Candidates PlayerJourneyMarkerController::FindPrey(const PlayerTaskRow& task) const
{
    Candidates prey = FindHunters([&](const NonPlayerEntity& hunter) { return IsWanted(task, hunter); });
    if (IsInLandOf(task))
        std::ranges::copy(FindInPlaceOf(task.nonPlayerEntityIds), std::back_inserter(prey));
    return prey;
}

// Great beasts, riders and the best cattle are rare, and may all be beyond a ravine. Taking away those that live in
// their place makes room for one.
bool PlayerJourneyMarkerController::LivesInPlaceOf(const NonPlayerEntity& creature,
                                                   const std::vector<NonPlayerEntityId>& kinds)
{
    const GameObject* const home = creature.GetObject().GetParent();
    const auto* const spawner = home ? home->Find<NonPlayerEntitySpawner>() : nullptr;
    return spawner && spawner->MayBringAnyOf(kinds);
}

PlayerJourneyMarkerController::Candidates
PlayerJourneyMarkerController::FindInPlaceOf(const std::vector<NonPlayerEntityId>& kinds) const
{
    Candidates found = FindHunters([&](const NonPlayerEntity& hunter) { return LivesInPlaceOf(hunter, kinds); });
    for (TargetCandidate& candidate : found)
        candidate.isLastResort = true;
    return found;
}

// Whoever carries one of these or, while he can reach none, those in whose place one may come.
PlayerJourneyMarkerController::Candidates
PlayerJourneyMarkerController::FindOwners(const std::vector<ItemId>& items) const
{
    const auto isWanted = [&](ItemId item) {
        return Contains(items, item);
    };
    Candidates found = FindCarriers(isWanted);
    std::ranges::copy(FindInPlaceOf(FindKindsWith(isWanted)), std::back_inserter(found));
    return found;
}

std::vector<NonPlayerEntityId>
PlayerJourneyMarkerController::FindKindsWith(const std::function<bool(ItemId)>& isWanted) const
{
    std::vector<NonPlayerEntityId> kinds;
    for (const CreatureRow& creature : _config->creatures)
        if (std::ranges::any_of(_loot->GetPossibleItems(creature.lootSettings), isWanted))
            kinds.push_back(creature.nonPlayerEntityId);
    return kinds;
}

PlayerJourneyMarkerController::Candidates
PlayerJourneyMarkerController::FindCarriers(const std::function<bool(ItemId)>& isWanted) const
{
    return FindHunters([&](const NonPlayerEntity& hunter) {
        return std::ranges::any_of(_loot->GetPossibleItems(hunter.GetSettings().lootSettings), isWanted);
    });
}

// An arrow shows what he has in his saddlebag already. What lies about is nearer to his mouth than what still bites.
PlayerJourneyMarkerController::Candidates PlayerJourneyMarkerController::FindFood() const
{
    const auto heals = [this](ItemId item) {
        const ConsumableRow* const food = _config->FindConsumable(item);
        return food && food->health > 0;
    };
    if (std::ranges::any_of(_belongings->saddlebagItemStacks, heals, &ItemStack::itemId))
        return {};
    Candidates found = FindLying(heals);
    return found.empty() ? FindCarriers(heals) : found;
}

PlayerJourneyMarkerController::Candidates PlayerJourneyMarkerController::FindChests(const PlayerTaskRow& task) const
{
    Candidates found;
    _world->ForEach<Chest>([&](Chest& chest) {
        const Deed deed{.task = PlayerTaskAction::OpenChest, .about = chest.GetRow().type};
        if (chest.CanInteract() && deed.Fits(task))
            found.push_back({&chest.GetObject(), chest.HasWhatItTakes()});
    });
    return found;
}

// Cattle leaves something behind when it is roped, so a full rope has to be emptied first.
PlayerJourneyMarkerController::Candidates
PlayerJourneyMarkerController::FindCattleWith(const TrailhandLassoController& lasso,
                                              const std::function<bool(ItemId)>& isWanted) const
{
    const std::vector<NonPlayerEntityId> kinds = FindKindsWith(isWanted);
    const Candidates cattle =
        FindHerd(lasso, kinds, [&](const CattleEntity& animal) { return Contains(kinds, animal.GetId()); });
    return !cattle.empty() && lasso.IsOverCapacityLimit() ? FindYards() : cattle;
}

// Whoever wants what he has, on this side of a ravine; if nobody does, whoever still wears it.
PlayerJourneyMarkerController::Candidates PlayerJourneyMarkerController::FindTrade(const TrailhandEntity& hero,
                                                                                   const PlayerTaskRow& task) const
{
    const bool isLoaded = _items->CountEmptySlots(ItemContainerType::Saddlebag) == 0; // he would leave his prey behind
    if (!IsInLandOf(task))
        return isLoaded ? FindWhereToUnload() : Candidates();
    std::vector<BountySignboard*> boards, outOfReach;
    _world->ForEach<BountySignboard>([&](BountySignboard& board) {
        const bool isInReach = _paths->GetGrid().AreConnected(hero.GetPosition(), board.GetObject().GetPosition());
        (isInReach ? boards : outOfReach).push_back(&board);
    });
    Candidates found;
    std::vector<ItemId> lacking;
    for (BountySignboard* const board : boards.empty() ? outOfReach : boards)
        if (_items->GetAmount(board->GetItemId()) > 0)
            found.push_back({&board->GetObject()});
        else
            lacking.push_back(board->GetItemId());
    if (!found.empty())
        return found;
    if (isLoaded)
        return FindWhereToUnload();
    const auto isWanted = [&lacking](ItemId item) {
        return Contains(lacking, item);
    };
    found = FindCarriers(isWanted);
    std::ranges::copy(FindCattleWith(hero.GetLasso(), isWanted), std::back_inserter(found));
    return found;
}

PlayerJourneyMarkerController::Candidates
PlayerJourneyMarkerController::FindLying(const std::function<bool(ItemId)>& isWanted) const
{
    Candidates found;
    _world->ForEach<WorldItem>([&](const WorldItem& item) {
        if (isWanted(item.GetStack().itemId))
            found.push_back({&item.GetObject()});
    });
    return found;
}

PlayerJourneyMarkerController::Candidates
PlayerJourneyMarkerController::FindSupplies(const TrailhandEntity& hero, const PinnedRecipe& recipe, int amount) const
{
    Supplies supplies = _supplies->FindMissing(recipe, amount);
    const auto isWanted = [&](ItemId item) {
        return Contains(supplies.toFind, item);
    };
    std::vector<ItemId> missing = supplies.toFind;
    std::ranges::copy(supplies.toMake, std::back_inserter(missing));
    std::ranges::copy(supplies.toBuy, std::back_inserter(missing));
    if (Candidates trunk = FindTrunkIfFull(missing); !trunk.empty())
        return trunk;
    std::erase_if(supplies.toFind, [this](ItemId item) { return !HasRoomFor(item); }); // it would stay on the ground
    Candidates found = FindSources(hero, supplies.toFind);
    std::ranges::copy(FindCarriers(isWanted), std::back_inserter(found));
    std::ranges::copy(FindCattleWith(hero.GetLasso(), isWanted), std::back_inserter(found));
    std::vector<std::string_view> places;
    for (const ItemId item : supplies.toMake)
        places.push_back(NameOf(_crafters->FindRecipe(item)->crafterId));
    for (const ItemId item : supplies.toFind)
        places.push_back(NameOf(item));
    if (!supplies.toBuy.empty())
        places.push_back(NameOf(VendorId::GeneralStore));
    std::ranges::copy(FindPlaces(places), std::back_inserter(found));
    if (found.empty())
        found = FindLandsWith(isWanted);
    return found.empty() ? FindWhoPays(hero, supplies.toEarn) : found;
}

// For whoever has no room for any of it, and would only heap it up around him.
PlayerJourneyMarkerController::Candidates
PlayerJourneyMarkerController::FindTrunkIfFull(const std::vector<ItemId>& wanted) const
{
    const auto fits = [this](ItemId item) {
        return HasRoomFor(item);
    };
    return wanted.empty() || std::ranges::any_of(wanted, fits) ? Candidates() : FindWhereToUnload();
}

// Once the trunk is full as well, he has to sell something.
PlayerJourneyMarkerController::Candidates PlayerJourneyMarkerController::FindWhereToUnload() const
{
    const bool isTrunkFull = std::ranges::none_of(_belongings->saddlebagItemStacks, [this](const ItemStack& stack) {
        return _items->GetRoom(ItemContainerType::Trunk, stack.itemId, stack.level) > 0;
    });
    return FindPlaces({isTrunkFull && _stores->IsFeatureUnlocked() ? NameOf(VendorId::GeneralStore) : "Trunk"});
}

bool PlayerJourneyMarkerController::HasRoomFor(ItemId item) const
{
    return _items->GetRoom(ItemContainerType::Saddlebag, item) > 0;
}

// Where those live who have it; nowhere else while some of them live here.
PlayerJourneyMarkerController::Candidates
PlayerJourneyMarkerController::FindLandsWith(const std::function<bool(ItemId)>& isWanted) const
{
    const GameLevel* const level = _gameplay->GetCurrentGameLevel();
    std::vector<std::string_view> lands;
    for (const CreatureRow& creature : _config->creatures)
        if (std::ranges::any_of(_loot->GetPossibleItems(creature.lootSettings), isWanted))
        {
            if (level && creature.biome == level->GetBiomeId())
                return {};
            lands.push_back(NameOf(creature.biome));
        }
    return FindPlaces(lands);
}

// The way out leads to what is only made, or only grows, in other lands.
PlayerJourneyMarkerController::Candidates
PlayerJourneyMarkerController::FindPlaces(const std::vector<std::string_view>& places) const
{
    const auto isPlace = [&](const std::string& place) {
        return Contains<std::string_view>(places, place);
    };
    Candidates found;
    _world->ForEach<TargetLocationMarker>([&](const TargetLocationMarker& marker) {
        if (std::ranges::any_of(marker.GetPlaces(), isPlace))
            found.push_back({.object = &marker.GetObject(), .isLastResort = !isPlace(marker.GetId())});
    });
    return found;
}

// Cattle brings the money of its land. Whoever can rope the well-paid ones isn't sent to those that pay less than half.
PlayerJourneyMarkerController::Candidates PlayerJourneyMarkerController::FindWhoPays(const TrailhandEntity& hero,
                                                                                     Currency currency) const
{
    if (currency == Currency::None)
        return {};
    const auto getPay = [currency](const CreatureRow& animal) {
        return animal.collectReward.currency == currency ? animal.collectReward.amount : 0;
    };
    const TrailhandLassoController& lasso = hero.GetLasso();
    std::int64_t most = 0;
    FindCattle(lasso, [&](const CattleEntity& animal) {
        if (lasso.IsStrongEnoughFor(animal) && _paths->GetGrid().AreConnected(hero.GetPosition(), animal.GetPosition()))
            most = std::max(most, getPay(animal.GetSettings()));
        return false;
    });
    if (most > 0)
        return lasso.IsOverCapacityLimit() ? FindYards() : FindCattle(lasso, [&](const CattleEntity& animal) {
            return getPay(animal.GetSettings()) * 2 >= most;
        });
    std::vector<std::string_view> lands;
    for (const CreatureRow& animal : _config->creatures)
        if (getPay(animal) > 0)
            lands.push_back(NameOf(animal.biome));
    return FindPlaces(lands);
}

// What they have left on the ground counts as well: nobody is sent to the next tree past the wood of the last one.
PlayerJourneyMarkerController::Candidates
PlayerJourneyMarkerController::FindSources(const TrailhandEntity& hero, const std::vector<ItemId>& items) const
{
    const auto& gathering = hero.GetObject().Get<TrailhandGatherController>();
    Candidates found = FindLying([&](ItemId item) { return Contains(items, item); });
    for (IItemSource* const source : _gameplay->GetItemSources())
        if (!source->IsGathered() &&
            std::ranges::any_of(source->GetGuaranteedItems(), [&](ItemId item) { return Contains(items, item); }))
            found.push_back({&source->GetSourceObject(), gathering.HasTool(source->GetRow().gatherToolType)});
    return found;
}
