// What is still to be done before something can be made or built: material is found where it grows or with those who
// carry it, bought, or made by the crafters from material of its own.
#pragma once

#include "engine/base/Needed.hpp"
#include "game/contracts/Crafting.hpp"

#include <vector>

class CraftersService;
class IPlayerCurrencyService;
class ItemsService;
class RecipeGameplayUIService;
class VendorStoreService;

struct Supplies
{
    std::vector<ItemId> toFind;
    std::vector<ItemId> toBuy;        // a store has them
    std::vector<ItemId> toMake;       // all that they take is there, or they are being made
    Currency toEarn = Currency::None; // he cannot pay the price
};

class SuppliesService
{
public:
    // For so many of an item, or the next step of a building. Nothing once the work can begin, or has begun.
    Supplies FindMissing(const PinnedRecipe& recipe, int amount = 1) const;

private:
    void Add(const ItemAmount& item, Supplies& supplies, int steps) const;
    bool IsUnderWay(ItemId item) const;
    bool IsSold(ItemId item) const;

    Needed<const RecipeGameplayUIService> _recipes;
    Needed<const CraftersService> _crafters;
    Needed<const ItemsService> _items;
    Needed<const VendorStoreService> _stores;
    Needed<const IPlayerCurrencyService> _currencies;
};
