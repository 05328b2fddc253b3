// The ranch and the town: crafting, trade and buildings.
#pragma once

#include "game/config/Table.hpp"
#include "game/contracts/Amounts.hpp"
#include "game/contracts/Duration.hpp"
#include "game/contracts/Locks.hpp"

#include <string>
#include <vector>

// Table `craftersSettings`.
struct CrafterRow
{
    std::string id;
    CrafterId crafterId = CrafterId::None;
    UnlockableId unlockableId = UnlockableId::None; // opens it
    std::vector<CrafterCategory> craftingRecipeCategories;
    std::string nameIdentifier;
    std::string busyIdentifier;

    static constexpr auto Key = &CrafterRow::crafterId;
    static void Describe(Fields<CrafterRow>& fields);
};

// Table `craftingRecipes`.
struct CraftingRecipeRow
{
    std::string id;
    int order = 0;
    ItemId itemId = ItemId::None;
    CrafterCategory crafterCategory = CrafterCategory::None;
    LevelLock levelLock;
    BuildingUpgradeLock buildingUpgradeLock;
    std::vector<ItemAmount> ingredients; // for one
    Duration craftingTime;               // of one
    bool queueAvailable = false;

    static void Describe(Fields<CraftingRecipeRow>& fields);
};

// Table `vendors`.
struct VendorRow
{
    std::string id;
    VendorId vendorId = VendorId::None;
    std::vector<ItemId> itemIds;
    int buyIncreasePercentage = 0; // on what the item sells for
    std::string vendorIdentifier;
    std::string vendorSprite;

    // For something that sells for so much.
    CurrencyAmount GetPrice(const CurrencyAmount& value) const;

    static constexpr auto Key = &VendorRow::vendorId;
    static void Describe(Fields<VendorRow>& fields);
};

// Table `buildingSettings`.
struct BuildingRow
{
    std::string id;
    BuildingId buildingId = BuildingId::None;
    bool showInNotebook = false;
    bool disableInteractionWhenFullyUpgraded = false;
    std::string nameIdentifier;
    Currency currencyPassiveFarming = Currency::None; // what it earns while nobody looks

    static constexpr auto Key = &BuildingRow::buildingId;
    static void Describe(Fields<BuildingRow>& fields);
};

// Table `buildingUpgradesSettings`: a building at one of its levels, and what the step to the next takes.
struct BuildingUpgradeRow
{
    std::string id;
    BuildingId buildingId = BuildingId::None;
    int buildingLevel = 0;
    LevelLock levelLock;
    std::string prefab;
    std::string actionIdentifier;
    CurrencyAmount upgradePrice;
    std::vector<ItemAmount> upgradeIngredients;
    std::string upgradeSprite;
    int currencyPassiveFarmingMax = 0;
    float currencyPassiveFarmingIncomePerMinute = 0;
    bool cameraShowUnlocked = false;

    // Neither money nor material: the last level, or one that rises by itself as soon as its lock opens.
    bool IsFree() const { return !upgradePrice.IsValid() && upgradeIngredients.empty(); }
    bool IsTopLevel() const { return IsFree() && levelLock.IsDefault(); }
    static void Describe(Fields<BuildingUpgradeRow>& fields);
};
