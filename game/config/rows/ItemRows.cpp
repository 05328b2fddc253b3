/*
 * Ties the members of the item, item level and consumable rows to the names they carry in the
 * config tables, and puts a lower bound on some of the numbers. Each string stands apart from its
 * member, so renaming a member leaves the name in the table as it was. An item leads to its level
 * rows through the strings in `upgrades`.
 */
#include "game/config/rows/ItemRows.hpp"

#include "engine/base/Fields.hpp"

void ItemRow::Describe(Fields<ItemRow>& fields)
{
    fields.Add<&ItemRow::id>("id");
    fields.Add<&ItemRow::itemId>("itemId");
    fields.Add<&ItemRow::itemType>("itemType");
    fields.Add<&ItemRow::itemSpecificType>("itemSpecificType");
    fields.Add<&ItemRow::maxStackAmount>("maxStackAmount", AtLeast(0));
    fields.Add<&ItemRow::showNewFeedback>("showNewFeedback");
    fields.Add<&ItemRow::isTradeable>("isTradeable");
    fields.Add<&ItemRow::autoTransfer>("autoTransfer");
    fields.Add<&ItemRow::price>("price");
    fields.Add<&ItemRow::hardCurrencyConversion>("hardCurrencyConversion", AtLeast(0));
    fields.Add<&ItemRow::levelLock>("levelLock");
    fields.Add<&ItemRow::nameIdentifier>("nameIdentifier");
    fields.Add<&ItemRow::descriptionIdentifier>("descriptionIdentifier");
    fields.Add<&ItemRow::upgrades>("upgrades");
}

void ItemLevelRow::Describe(Fields<ItemLevelRow>& fields)
{
    fields.Add<&ItemLevelRow::id>("id");
    // Level 0 is a real level, the first one, so the bound sits at 0 and not at 1.
    fields.Add<&ItemLevelRow::level>("level", AtLeast(0));
    fields.Add<&ItemLevelRow::statModifiers>("statModifiers");
    fields.Add<&ItemLevelRow::abstractRewardPrice>("abstractRewardPrice");
    fields.Add<&ItemLevelRow::currencyPrice>("currencyPrice");
    fields.Add<&ItemLevelRow::gearScore>("gearScore", AtLeast(0));
}

void ConsumableRow::Describe(Fields<ConsumableRow>& fields)
{
    fields.Add<&ConsumableRow::id>("id");
    fields.Add<&ConsumableRow::itemIds>("itemIds");
    fields.Add<&ConsumableRow::health>("health");
    fields.Add<&ConsumableRow::statModifier>("statModifier");
    fields.Add<&ConsumableRow::duration>("duration");
}
