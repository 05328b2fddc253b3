/*
 * Ties crafters, recipes, vendors and buildings to their keys in the balance document, and works
 * out what a vendor asks for an item. A building is spread over two tables: BuildingRow holds what
 * is the same at any level, BuildingUpgradeRow what belongs to one level, and buildingId joins
 * them.
 */
#include "game/config/rows/HomeRows.hpp"

#include "engine/base/Fields.hpp"

void CrafterRow::Describe(Fields<CrafterRow>& fields)
{
    fields.Add<&CrafterRow::id>("id");
    fields.Add<&CrafterRow::crafterId>("crafterId");
    fields.Add<&CrafterRow::unlockableId>("unlockableId");
    fields.Add<&CrafterRow::craftingRecipeCategories>("craftingRecipeCategories");
    fields.Add<&CrafterRow::nameIdentifier>("nameIdentifier");
    fields.Add<&CrafterRow::busyIdentifier>("busyIdentifier");
}

void CraftingRecipeRow::Describe(Fields<CraftingRecipeRow>& fields)
{
    fields.Add<&CraftingRecipeRow::id>("id");
    fields.Add<&CraftingRecipeRow::order>("order");
    fields.Add<&CraftingRecipeRow::itemId>("itemId");
    fields.Add<&CraftingRecipeRow::crafterCategory>("crafterCategory");
    fields.Add<&CraftingRecipeRow::levelLock>("levelLock");
    fields.Add<&CraftingRecipeRow::buildingUpgradeLock>("buildingUpgradeLock");
    fields.Add<&CraftingRecipeRow::ingredients>("ingredients");
    // For one piece, like the ingredients: three pieces at 20 seconds make 60 seconds and take
    // three times the ingredients.
    fields.Add<&CraftingRecipeRow::craftingTime>("craftingTime");
    fields.Add<&CraftingRecipeRow::queueAvailable>("queueAvailable");
}

void VendorRow::Describe(Fields<VendorRow>& fields)
{
    fields.Add<&VendorRow::id>("id");
    fields.Add<&VendorRow::vendorId>("vendorId");
    fields.Add<&VendorRow::itemIds>("itemIds");
    // -100 brings the factor in GetPrice down to 0, so the item costs nothing; anything lower
    // would make prices negative.
    fields.Add<&VendorRow::buyIncreasePercentage>("buyIncreasePercentage", AtLeast(-100));
    fields.Add<&VendorRow::vendorIdentifier>("vendorIdentifier");
    fields.Add<&VendorRow::vendorSprite>("vendorSprite");
}

CurrencyAmount VendorRow::GetPrice(const CurrencyAmount& value) const
{
    // The cast comes before the division, as whole numbers would turn 25 / 100 into 0. So 25 gives
    // 1.25.
    const float factor = 1 + static_cast<float>(buyIncreasePercentage) / 100;
    // Keeps the currency and drops the fraction: 5 at 50 percent is 7.5 and costs 7.
    return {value.currency, static_cast<std::int64_t>(factor * static_cast<float>(value.amount))};
}

void BuildingRow::Describe(Fields<BuildingRow>& fields)
{
    fields.Add<&BuildingRow::id>("id");
    fields.Add<&BuildingRow::buildingId>("buildingId");
    fields.Add<&BuildingRow::showInNotebook>("showInNotebook");
    fields.Add<&BuildingRow::disableInteractionWhenFullyUpgraded>("disableInteractionWhenFullyUpgraded");
    fields.Add<&BuildingRow::nameIdentifier>("nameIdentifier");
    // Only the currency; how fast it comes in and where it stops depend on the level, in
    // BuildingUpgradeRow.
    fields.Add<&BuildingRow::currencyPassiveFarming>("currencyPassiveFarming");
}

void BuildingUpgradeRow::Describe(Fields<BuildingUpgradeRow>& fields)
{
    fields.Add<&BuildingUpgradeRow::id>("id");
    fields.Add<&BuildingUpgradeRow::buildingId>("buildingId");
    fields.Add<&BuildingUpgradeRow::buildingLevel>("buildingLevel", AtLeast(0));
    fields.Add<&BuildingUpgradeRow::levelLock>("levelLock");
    fields.Add<&BuildingUpgradeRow::prefab>("prefab");
    fields.Add<&BuildingUpgradeRow::actionIdentifier>("actionIdentifier");
    // With neither a valid price nor ingredients the step is free. The levelLock then decides: a
    // default one marks the top level, another lets the building rise by itself once it opens.
    fields.Add<&BuildingUpgradeRow::upgradePrice>("upgradePrice");
    fields.Add<&BuildingUpgradeRow::upgradeIngredients>("upgradeIngredients");
    fields.Add<&BuildingUpgradeRow::upgradeSprite>("upgradeSprite");
    // The cap on what gathers: 120 at 2 per minute is full after an hour.
    fields.Add<&BuildingUpgradeRow::currencyPassiveFarmingMax>("currencyPassiveFarmingMax", AtLeast(0));
    fields.Add<&BuildingUpgradeRow::currencyPassiveFarmingIncomePerMinute>("currencyPassiveFarmingIncomePerMinute",
                                                                           AtLeast(0));
    fields.Add<&BuildingUpgradeRow::cameraShowUnlocked>("cameraShowUnlocked");
}
