// What creatures, chests, sources and spinners may give.
#pragma once

#include "game/config/Table.hpp"
#include "game/contracts/Amounts.hpp"

#include <string>
#include <vector>

struct LootItem
{
    int dropChance = 0;           // percent
    ItemId itemId = ItemId::None; // None: one out of the pool
    std::string weightedLootPool;

    static void Describe(Fields<LootItem>& fields);
};

// Table `lootSettings`. Each entry is rolled on its own.
struct LootRow
{
    std::string id;
    std::vector<LootItem> lootItems;

    static void Describe(Fields<LootRow>& fields);
};

// One entry of a pool is drawn, as likely as its weight is of the sum.
struct WeightedReward
{
    int dropWeight = 0;

    static void Describe(Fields<WeightedReward>& fields);
};

struct WeightedLoot : WeightedReward
{
    ItemId itemId = ItemId::None;

    static void Describe(Fields<WeightedLoot>& fields);
};

struct WeightedCurrencyAmount : WeightedReward
{
    CurrencyAmount currencyAmount;

    static void Describe(Fields<WeightedCurrencyAmount>& fields);
};

struct WeightedAbstractRewardAmount : WeightedReward
{
    AbstractRewardAmount abstractRewardAmount;

    static void Describe(Fields<WeightedAbstractRewardAmount>& fields);
};

// Table `weightedLootPools`.
struct LootPoolRow
{
    std::string id;
    std::vector<WeightedLoot> weightedLootItems;

    static void Describe(Fields<LootPoolRow>& fields);
};

// Table `weightedCurrencyAmountPools`.
struct CurrencyPoolRow
{
    std::string id;
    std::vector<WeightedCurrencyAmount> weightedCurrencyAmount;

    static void Describe(Fields<CurrencyPoolRow>& fields);
};

// Table `weightedAbstractRewardPools`.
struct AbstractRewardPoolRow
{
    std::string id;
    std::vector<WeightedAbstractRewardAmount> weightedAbstractRewardAmounts;

    static void Describe(Fields<AbstractRewardPoolRow>& fields);
};

// Table `luckySpinnersSettings`: a wheel with everything that its three pools hold.
struct LuckySpinnerRow
{
    std::string id;
    std::string weightedLootPools;
    std::string weightedCurrencyAmountPool;
    std::string weightedAbstractRewardPools;

    static void Describe(Fields<LuckySpinnerRow>& fields);
};
