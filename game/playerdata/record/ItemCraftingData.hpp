// What each crafter is making, has made and has learned.
#pragma once

#include "engine/base/DateTime.hpp"
#include "engine/base/OrderedMap.hpp"
#include "game/contracts/ids/EconomyIds.hpp"

// So many runs of one recipe.
struct CraftingRecipeStack
{
    std::string craftingRecipeId;
    int amount = 0;

    bool operator==(const CraftingRecipeStack&) const = default;
    static void Describe(Fields<CraftingRecipeStack>& fields);
};

struct ItemCraftingData
{
    OrderedMap<CrafterId, std::optional<CraftingRecipeStack>> craftingRecipeStackByCrafterId; // empty: idle
    OrderedMap<CrafterId, DateTime> craftingStartTimeByCrafterId;                             // UTC
    OrderedMap<CrafterId, std::vector<CraftingRecipeStack>> readyToClaimRecipeStacksByCrafterId;
    OrderedMap<CrafterId, std::vector<std::string>> newUnseenCraftingRecipesByCrafterId;
    std::vector<std::string> newUnseenCraftingRecipesNotebook;

    // Adds what is missing of a crafter, so that he is in every map.
    void AddCrafter(CrafterId crafter);

    // Null while he is idle.
    const CraftingRecipeStack* FindRunning(CrafterId crafter) const;
    // In place of what he was making.
    void Start(CrafterId crafter, CraftingRecipeStack stack, const DateTime& now);
    // What he was making waits to be claimed, with what waits there of the same recipe.
    void Complete(CrafterId crafter);
    void Reset(CrafterId crafter);

    // How many wait to be claimed.
    int CountReady(CrafterId crafter, std::string_view recipe) const;
    // Takes as many of them, or all there are. Returns how many it took.
    int Claim(CrafterId crafter, std::string_view recipe, int amount);

    static void Describe(Fields<ItemCraftingData>& fields);
};
