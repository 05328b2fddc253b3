#include "game/playerdata/record/ItemCraftingData.hpp"

#include "engine/base/Rounding.hpp"

#include <algorithm>

namespace
{
auto FindRecipe(auto& stacks, std::string_view recipe)
{
    return std::ranges::find(stacks, recipe, &CraftingRecipeStack::craftingRecipeId);
}
} // namespace

void ItemCraftingData::AddCrafter(CrafterId crafter)
{
    craftingRecipeStackByCrafterId[crafter];
    craftingStartTimeByCrafterId[crafter];
    readyToClaimRecipeStacksByCrafterId[crafter];
    newUnseenCraftingRecipesByCrafterId[crafter];
}

const CraftingRecipeStack* ItemCraftingData::FindRunning(CrafterId crafter) const
{
    const auto* const running = craftingRecipeStackByCrafterId.Find(crafter);
    return running && *running ? &**running : nullptr;
}

void ItemCraftingData::Start(CrafterId crafter, CraftingRecipeStack stack, const DateTime& now)
{
    craftingRecipeStackByCrafterId[crafter] = std::move(stack);
    craftingStartTimeByCrafterId[crafter] = now;
}

void ItemCraftingData::Complete(CrafterId crafter)
{
    const CraftingRecipeStack* const running = FindRunning(crafter);
    if (!running)
        return;
    auto& ready = readyToClaimRecipeStacksByCrafterId[crafter];
    const auto waiting = FindRecipe(ready, running->craftingRecipeId);
    if (waiting == ready.end())
        ready.push_back(*running);
    else
        waiting->amount = ToInteger32(static_cast<double>(waiting->amount) + running->amount);
    Reset(crafter);
}

void ItemCraftingData::Reset(CrafterId crafter)
{
    craftingRecipeStackByCrafterId[crafter].reset();
    craftingStartTimeByCrafterId[crafter] = DateTime();
}

int ItemCraftingData::CountReady(CrafterId crafter, std::string_view recipe) const
{
    const auto* const ready = readyToClaimRecipeStacksByCrafterId.Find(crafter);
    if (!ready)
        return 0;
    const auto waiting = FindRecipe(*ready, recipe);
    return waiting == ready->end() ? 0 : waiting->amount;
}

int ItemCraftingData::Claim(CrafterId crafter, std::string_view recipe, int amount)
{
    const int claimed = std::clamp(amount, 0, CountReady(crafter, recipe));
    if (claimed == 0)
        return 0;
    auto& ready = readyToClaimRecipeStacksByCrafterId[crafter];
    const auto waiting = FindRecipe(ready, recipe);
    waiting->amount -= claimed;
    if (waiting->amount == 0)
        ready.erase(waiting);
    return claimed;
}

void CraftingRecipeStack::Describe(Fields<CraftingRecipeStack>& fields)
{
    fields.Add<&CraftingRecipeStack::craftingRecipeId>("CraftingRecipeId");
    fields.Add<&CraftingRecipeStack::amount>("Amount");
}

void ItemCraftingData::Describe(Fields<ItemCraftingData>& fields)
{
    using I = ItemCraftingData;
    fields.Add<&I::craftingRecipeStackByCrafterId>("CraftingRecipeStackByCrafterId");
    fields.Add<&I::craftingStartTimeByCrafterId>("CraftingStartTimeByCrafterId");
    fields.Add<&I::readyToClaimRecipeStacksByCrafterId>("ReadyToClaimRecipeStacksByCrafterId");
    fields.Add<&I::newUnseenCraftingRecipesByCrafterId>("NewUnseenCraftingRecipesByCrafterId");
    fields.Add<&I::newUnseenCraftingRecipesNotebook>("NewUnseenCraftingRecipesNotebook");
}
