#include "game/progression/SuppliesService.hpp"

#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/progression/CraftersService.hpp"
#include "game/progression/RecipeGameplayUIService.hpp"
#include "game/progression/VendorStoreService.hpp"

namespace
{
constexpr int MostSteps = 5; // from a thing back to what it is made of, should the balance go round in a circle
}

Supplies SuppliesService::FindMissing(const PinnedRecipe& recipe, int amount) const
{
    Supplies supplies;
    const auto data = _recipes->FindData(recipe);
    if (data && !IsUnderWay(recipe.itemId))
        for (const ItemAmount& item :
             _items->FindMissing(data->ingredients, recipe.itemId == ItemId::None ? 1 : amount))
            Add(item, supplies, 1);
    if (data && !_currencies->CanAfford(data->price))
        supplies.toEarn = data->price.currency;
    return supplies;
}

void SuppliesService::Add(const ItemAmount& item, Supplies& supplies, int steps) const
{
    if (IsSold(item.itemId))
        AddOnce(supplies.toBuy, item.itemId);
    const CraftingRecipeStackInfo* const recipe = _crafters->FindRecipe(item.itemId);
    if (!recipe || !recipe->IsUnlocked() || steps >= MostSteps)
    {
        AddOnce(supplies.toFind, item.itemId);
        return;
    }
    const std::vector<ItemAmount> parts = _items->FindMissing(recipe->ingredients, item.amount);
    if (parts.empty() || IsUnderWay(item.itemId))
        AddOnce(supplies.toMake, item.itemId);
    else
        for (const ItemAmount& part : parts)
            Add(part, supplies, steps + 1);
}

// Somebody is at it, or has it ready.
bool SuppliesService::IsUnderWay(ItemId item) const
{
    const CraftingRecipeStackInfo* const recipe = _crafters->FindRecipe(item);
    return recipe && _crafters->IsPaid(*recipe);
}

bool SuppliesService::IsSold(ItemId item) const
{
    return _stores->IsFeatureUnlocked() && Contains(_stores->GetGoods(VendorId::GeneralStore), item);
}
