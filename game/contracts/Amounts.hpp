// So much of something: what prices, rewards, ingredients and stacks are written in. An amount of None stands for
// nothing at all.
#pragma once

#include "game/contracts/ids/EconomyIds.hpp"
#include "game/contracts/ids/ItemIds.hpp"

template <class Record>
class Fields;

struct CurrencyAmount
{
    Currency currency = Currency::None;
    std::int64_t amount = 0;

    bool IsValid() const { return currency != Currency::None; }
    // The price of several.
    CurrencyAmount Times(int count) const { return {currency, amount * count}; }
    bool operator==(const CurrencyAmount&) const = default;
    static void Describe(Fields<CurrencyAmount>& fields);
};

struct ItemAmount
{
    ItemId itemId = ItemId::None;
    int amount = 0;

    bool IsValid() const { return itemId != ItemId::None; }
    bool operator==(const ItemAmount&) const = default;
    static void Describe(Fields<ItemAmount>& fields);
};

// Things that are neither money nor items: blueprints, the premium horse, no more ads.
struct AbstractRewardAmount
{
    AbstractRewardId abstractRewardId = AbstractRewardId::None;
    std::int64_t amount = 0;

    bool IsValid() const { return abstractRewardId != AbstractRewardId::None; }
    bool operator==(const AbstractRewardAmount&) const = default;
    static void Describe(Fields<AbstractRewardAmount>& fields);
};
