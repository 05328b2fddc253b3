#include "game/progression/RecipeGameplayUIService.hpp"

#include "game/config/Config.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/Journey.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/progression/CraftersService.hpp"
#include "game/progression/buildings/BuildingsService.hpp"

void RecipeGameplayUIService::Construct()
{
    _events->AddListener<&RecipeGameplayUIService::OnCraftingStarted>(this);
    _events->AddListener<&RecipeGameplayUIService::OnBuildingUpgraded>(this);
}

// The record holds whole rows, but only their ids count: prices may have changed since.
PinnedRecipe RecipeGameplayUIService::GetPinned() const
{
    const ProgressionData& data = *_record;
    if (data.currentRecipeItemSettings)
        return {.itemId = data.currentRecipeItemSettings->itemId};
    if (data.currentRecipeBuildingUpgradesSettings)
        return {.buildingId = data.currentRecipeBuildingUpgradesSettings->buildingId};
    return {};
}

std::optional<RecipeGameplayUIData> RecipeGameplayUIService::FindPinnedData() const
{
    const PinnedRecipe pinned = GetPinned();
    auto data = FindData(pinned);
    if (const int wanted = _journey->CountWanted(PlayerTaskAction::ClaimItem, pinned.itemId); data && wanted > 1)
        for (ItemAmount& part : data->ingredients)
            part.amount *= wanted;
    return data;
}

int RecipeGameplayUIService::CountMissing(ItemId item) const
{
    const auto pinned = FindPinnedData();
    if (!pinned)
        return 0;
    const std::vector<ItemAmount> missing = _items->FindMissing(pinned->ingredients);
    const auto found = std::ranges::find(missing, item, &ItemAmount::itemId);
    return found == missing.end() ? 0 : found->amount;
}

std::optional<RecipeGameplayUIData> RecipeGameplayUIService::FindData(const PinnedRecipe& recipe) const
{
    const Config& config = *_config;
    const ItemRow* const item = config.items.Find(recipe.itemId);
    const CraftingRecipeStackInfo* const stack = item ? _crafters->FindRecipe(recipe.itemId) : nullptr;
    if (stack)
        return RecipeGameplayUIData{item->nameIdentifier, std::string(NameOf(recipe.itemId)), stack->ingredients};

    const BuildingRow* const building = config.buildings.Find(recipe.buildingId);
    const BuildingUpgradeRow* const step = building ? _buildings->FindCurrentLevel(recipe.buildingId) : nullptr;
    if (step && !step->IsFree())
        return RecipeGameplayUIData{building->nameIdentifier, step->upgradeSprite, step->upgradeIngredients,
                                    step->upgradePrice};
    return {};
}

void RecipeGameplayUIService::Pin(const PinnedRecipe& recipe, TrackRecipeReason reason)
{
    if (IsPinned(recipe) || !FindData(recipe))
        return;
    ProgressionData& data = *_record;
    data.currentRecipeItemSettings.reset();
    data.currentRecipeBuildingUpgradesSettings.reset();
    if (recipe.itemId != ItemId::None)
        data.currentRecipeItemSettings = std::make_shared<ItemRow>(*_config->items.Find(recipe.itemId));
    else
        data.currentRecipeBuildingUpgradesSettings =
            std::make_shared<BuildingUpgradeRow>(*_buildings->FindCurrentLevel(recipe.buildingId));
    _events->Raise(AddRecipeToGameplayUIEvent{recipe, reason});
}

void RecipeGameplayUIService::Remove()
{
    ProgressionData& data = *_record;
    data.currentRecipeItemSettings.reset();
    data.currentRecipeBuildingUpgradesSettings.reset();
    _events->Raise(RemoveRecipeToGameplayUIEvent{});
}

void RecipeGameplayUIService::Toggle(const PinnedRecipe& recipe)
{
    if (IsPinned(recipe))
        Remove();
    else
        Pin(recipe);
}

void RecipeGameplayUIService::OnCraftingStarted(const CraftingStartedEvent& event)
{
    if (IsPinned({.itemId = event.recipe.itemId}))
        Remove();
}

void RecipeGameplayUIService::OnBuildingUpgraded(const BuildingUpgradedEvent& event)
{
    if (IsPinned({.buildingId = event.buildingId}))
        Remove();
}
