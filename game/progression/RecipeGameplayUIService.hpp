// The recipe that the player has pinned to the display: of an item, or the next step of a building. It is saved, and
// goes by itself when the work begins.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Crafting.hpp"
#include "game/contracts/Home.hpp"

#include <optional>

class BuildingsService;
class Config;
class CraftersService;
class IPlayerJourney;
class ItemsService;
struct ProgressionData;

// As the balance has it now.
struct RecipeGameplayUIData
{
    std::string nameIdentifier;
    std::string sprite;
    std::vector<ItemAmount> ingredients;
    CurrencyAmount price{}; // None for an item
};

class RecipeGameplayUIService : public Owner
{
public:
    void Construct();

    PinnedRecipe GetPinned() const;
    bool IsPinned(const PinnedRecipe& recipe) const { return recipe && GetPinned() == recipe; }
    // For as many as the mission wants made. Nothing if none is pinned, or the balance does not know it any more.
    std::optional<RecipeGameplayUIData> FindPinnedData() const;
    // How many of that item the pinned one still lacks.
    int CountMissing(ItemId item) const;
    // What it would show, pinned or not.
    std::optional<RecipeGameplayUIData> FindData(const PinnedRecipe& recipe) const;

    // What nobody makes cannot be pinned. One that is pinned already stays as it is.
    void Pin(const PinnedRecipe& recipe, TrackRecipeReason reason = TrackRecipeReason::Default);
    void Remove();
    void Toggle(const PinnedRecipe& recipe);

private:
    void OnCraftingStarted(const CraftingStartedEvent& event);
    void OnBuildingUpgraded(const BuildingUpgradedEvent& event);

    Needed<ProgressionData> _record;
    Needed<const Config> _config;
    Needed<const ItemsService> _items;
    Needed<CraftersService> _crafters;
    Needed<BuildingsService> _buildings;
    Needed<const IPlayerJourney> _journey;
    Needed<EventManager> _events;
};
