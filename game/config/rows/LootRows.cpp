/*
 * Describes what can be given and how likely it is. There are two kinds of chance: a LootItem has
 * a percentage of its own, while the entries of a pool share one draw by weight. A LootItem
 * without an item leads by string to a pool, and a spinner names one pool of each of the three
 * kinds.
 */
#include "game/config/rows/LootRows.hpp"

#include "engine/base/Fields.hpp"

void LootItem::Describe(Fields<LootItem>& fields)
{
    // The limit of 100 holds for one entry, not for the sum of a row. Two entries of 60 are fine,
    // since each is rolled by itself.
    fields.Add<&LootItem::dropChance>("DropChance", AtLeast(0), AtMost(100));
    fields.Add<&LootItem::itemId>("ItemId");
    fields.Add<&LootItem::weightedLootPool>("WeightedLootPool");
}

void LootRow::Describe(Fields<LootRow>& fields)
{
    fields.Add<&LootRow::id>("id");
    fields.Add<&LootRow::lootItems>("lootItems");
}

void WeightedReward::Describe(Fields<WeightedReward>& fields)
{
    // Weights are relative and need not add up to 100: entries of 1 and 3 are drawn in a quarter
    // and three quarters of the cases.
    fields.Add<&WeightedReward::dropWeight>("DropWeight", AtLeast(0));
}

void WeightedLoot::Describe(Fields<WeightedLoot>& fields)
{
    // This Describe hides the one of the base, so the base has to be included by name to bring
    // `DropWeight` along.
    fields.Include<WeightedReward>();
    fields.Add<&WeightedLoot::itemId>("ItemId");
}

void WeightedCurrencyAmount::Describe(Fields<WeightedCurrencyAmount>& fields)
{
    fields.Include<WeightedReward>();
    fields.Add<&WeightedCurrencyAmount::currencyAmount>("CurrencyAmount");
}

void WeightedAbstractRewardAmount::Describe(Fields<WeightedAbstractRewardAmount>& fields)
{
    fields.Include<WeightedReward>();
    fields.Add<&WeightedAbstractRewardAmount::abstractRewardAmount>("AbstractRewardAmount");
}

void LootPoolRow::Describe(Fields<LootPoolRow>& fields)
{
    fields.Add<&LootPoolRow::id>("id");
    fields.Add<&LootPoolRow::weightedLootItems>("weightedLootItems");
}

void CurrencyPoolRow::Describe(Fields<CurrencyPoolRow>& fields)
{
    fields.Add<&CurrencyPoolRow::id>("id");
    fields.Add<&CurrencyPoolRow::weightedCurrencyAmount>("weightedCurrencyAmount");
}

void AbstractRewardPoolRow::Describe(Fields<AbstractRewardPoolRow>& fields)
{
    fields.Add<&AbstractRewardPoolRow::id>("id");
    fields.Add<&AbstractRewardPoolRow::weightedAbstractRewardAmounts>("weightedAbstractRewardAmounts");
}

void LuckySpinnerRow::Describe(Fields<LuckySpinnerRow>& fields)
{
    fields.Add<&LuckySpinnerRow::id>("id");
    fields.Add<&LuckySpinnerRow::weightedLootPools>("weightedLootPools");
    fields.Add<&LuckySpinnerRow::weightedCurrencyAmountPool>("weightedCurrencyAmountPool");
    fields.Add<&LuckySpinnerRow::weightedAbstractRewardPools>("weightedAbstractRewardPools");
}
