// Leads the player to the nearest thing that his first steps or his mission ask for: an animal to rope, the yard once
// enough are on the rope, somebody to hunt, something to gather or whoever carries it. What he is to make or build
// leads to the material that it lacks, then to the land that pays in its money. In a cave it is the next beast, then
// the chest and the way out. The compass shows it.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Journey.hpp"
#include "game/contracts/ScreenTransitions.hpp"
#include "game/meta/guidance/LocationMarkerService.hpp"
#include "game/meta/guidance/NearestTarget.hpp"

class CattleEntity;
class Clocks;
class Config;
class CraftersService;
class GameplayManagementService;
class HintTutorialService;
class ItemsService;
class LootService;
class NonPlayerEntity;
class PathFinder;
class PlayerJourneyService;
class PredatorCaveService;
class RecipeGameplayUIService;
class SuppliesService;
class TrailhandEntity;
class TrailhandLassoController;
class VendorStoreService;
class World;
struct InventoryData;
struct PinnedRecipe;
struct PlayerTaskRow;

class PlayerJourneyMarkerController : public Owner
{
public:
    static constexpr double UpdateRate = 1; // seconds of play from one search to the next

    void Construct();
    void Tick();

private:
    using Candidates = std::vector<TargetCandidate>;

    void NoteChange() { _isToBeRefreshed = true; }
    void LeadTo(GameObject* target);
    Candidates FindCandidates(const TrailhandEntity& hero) const;
    Candidates FindInCave() const;
    Candidates FindForTutorial(const TrailhandEntity& hero) const;
    Candidates FindForHerding(const TrailhandEntity& hero, const PlayerTaskInfo& task) const;
    Candidates FindCattle(const TrailhandLassoController& lasso,
                          const std::function<bool(const CattleEntity&)>& isWanted) const;
    Candidates FindHerd(const TrailhandLassoController& lasso, const std::vector<NonPlayerEntityId>& kinds,
                        const std::function<bool(const CattleEntity&)>& isWanted) const;
    Candidates FindYards() const;
    Candidates FindHunters(const std::function<bool(const NonPlayerEntity&)>& isWanted) const;
    bool IsInLandOf(const PlayerTaskRow& task) const;
    Candidates FindPrey(const PlayerTaskRow& task) const;
    static bool LivesInPlaceOf(const NonPlayerEntity& creature, const std::vector<NonPlayerEntityId>& kinds);
    Candidates FindInPlaceOf(const std::vector<NonPlayerEntityId>& kinds) const;
    Candidates FindOwners(const std::vector<ItemId>& items) const;
    std::vector<NonPlayerEntityId> FindKindsWith(const std::function<bool(ItemId)>& isWanted) const;
    Candidates FindCarriers(const std::function<bool(ItemId)>& isWanted) const;
    Candidates FindFood() const;
    Candidates FindChests(const PlayerTaskRow& task) const;
    Candidates FindCattleWith(const TrailhandLassoController& lasso, const std::function<bool(ItemId)>& isWanted) const;
    Candidates FindTrade(const TrailhandEntity& hero, const PlayerTaskRow& task) const;
    Candidates FindLying(const std::function<bool(ItemId)>& isWanted) const;
    Candidates FindSupplies(const TrailhandEntity& hero, const PinnedRecipe& recipe, int amount) const;
    Candidates FindTrunkIfFull(const std::vector<ItemId>& wanted) const;
    Candidates FindWhereToUnload() const;
    bool HasRoomFor(ItemId item) const;
    Candidates FindLandsWith(const std::function<bool(ItemId)>& isWanted) const;
    Candidates FindPlaces(const std::vector<std::string_view>& places) const;
    Candidates FindWhoPays(const TrailhandEntity& hero, Currency currency) const;
    Candidates FindSources(const TrailhandEntity& hero, const std::vector<ItemId>& items) const;

    Needed<EventManager> _events;
    Needed<const HintTutorialService> _tutorial;
    Needed<const PlayerJourneyService> _journey;
    Needed<const GameplayManagementService> _gameplay;
    Needed<const LootService> _loot;
    Needed<const ItemsService> _items;
    Needed<const PathFinder> _paths;
    Needed<const Clocks> _clocks;
    Needed<LocationMarkerService> _markers;
    Needed<const World> _world;
    Needed<const PredatorCaveService> _caves;
    Needed<const Config> _config;
    Needed<const InventoryData> _belongings;
    Needed<const SuppliesService> _supplies;
    Needed<const RecipeGameplayUIService> _pins;
    Needed<const CraftersService> _crafters;
    Needed<const VendorStoreService> _stores;

    const std::shared_ptr<TargetLocationMarkerData> _marker =
        std::make_shared<TargetLocationMarkerData>(TargetLocationMarkerData{.showDirection = true, .comesFirst = true});
    Hold _shown;
    double _lastUpdateTime = 0; // game time
    bool _isToBeRefreshed = false;
};
