#include "game/config/rows/ItemRows.hpp"
#include "tests/support/Player.hpp"

#include <gtest/gtest.h>

#include <limits>

TEST(CurrenciesTest, BalancesStopAtTheirEnds)
{
    constexpr std::int64_t Most = std::numeric_limits<std::int64_t>::max();
    const struct
    {
        std::int64_t balance, delta, after;
        bool isDone;
    } cases[] = {{Most - 7, 10, Most, true}, {30, -50, 30, false}, {30, -30, 0, true}, {0, 0, 0, true}};

    Player player{ConfigTables()};
    auto& currencies = player.Get<IPlayerCurrencyService>();
    int told = 0;
    std::int64_t delta = 0;
    player.Hear<CurrencyChangedEvent>([&](const auto& event) {
        ++told;
        delta = event.GetDelta();
    });
    for (const auto& expected : cases)
    {
        player.SetCoins(expected.balance);
        told = 0;
        EXPECT_EQ(currencies.Change({Currency::Coins, expected.delta}, {}), expected.isDone);
        EXPECT_EQ(player.Coins(), expected.after);
        EXPECT_EQ(told, expected.isDone);
        EXPECT_EQ(expected.isDone ? delta : 0, expected.after - expected.balance);
    }
    EXPECT_FALSE(currencies.Spend({Currency::Coins, -10}, {})) << "a price never pays";
    player.SetCoins(100);
    const CurrencyAmount twice[] = {{Currency::Coins, 60}, {Currency::HardCurrency, 5}, {Currency::Coins, 60}};
    EXPECT_EQ(currencies.FindMissing(twice),
              (std::vector<CurrencyAmount>{{Currency::Coins, 20}, {Currency::HardCurrency, 5}}));
}

TEST(CurrenciesTest, WhatHasNoPriceIsNotForSale)
{
    ConfigTables tables;
    tables.currencies.Add({"Coins", Currency::Coins, 3});
    tables.currencies.Add({"Special", Currency::Special, 0});
    ItemRow wood;
    wood.id = "Wood";
    wood.itemId = ItemId::Wood;
    wood.hardCurrencyConversion = 2'000'000'000;
    tables.items.Add(wood);
    Player player{std::move(tables)};
    const auto& rewards = player.Get<RewardService>();
    EXPECT_EQ(rewards.GetHardCurrencyPrice({{{Currency::Coins, 7}}, {}, {}}), 3) << "rounded up";
    EXPECT_EQ(rewards.GetHardCurrencyPrice({{{Currency::Coins, 7}}, {{ItemId::Wood, 4}}, {}}), 8'000'000'003);
    EXPECT_EQ(rewards.GetHardCurrencyPrice({{{Currency::Special, 7}}, {}, {}}), std::nullopt);
    EXPECT_EQ(rewards.GetHardCurrencyPrice({{{Currency::Coins, 7}}, {{ItemId::Stone, 1}}, {}}), std::nullopt);
}
