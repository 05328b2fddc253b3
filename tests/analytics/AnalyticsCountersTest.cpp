#include "game/analytics/AnalyticsCounters.hpp"

#include "engine/base/Clocks.hpp"
#include "game/shop/purchases/PurchaseService.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/Player.hpp"

#include <gtest/gtest.h>

TEST(AnalyticsCountersTest, MoneyIsCountedByItsReason)
{
    using Reason = RewardChangeReason;
    using Counter = AnalyticsCounter;
    const struct
    {
        Currency currency;
        std::int64_t delta;
        Reason reason;
        std::vector<std::pair<Counter, std::int64_t>> counted;
    } cases[] = {
        {Currency::Coins,
         30,
         Reason::VendorStore,
         {{Counter::CoinsGainedOverall, 30},
          {Counter::CoinsGainedForVendorTradeOverall, 30},
          {Counter::VendorSalesOverall, 1}}},
        {Currency::Special,
         50,
         Reason::PopResources,
         {{Counter::Currency1GainedOverall, 50},
          {Counter::Currency1GainedAdsPopResourcesOverall, 50},
          {Counter::Currency1GainedForAdsOverall, 50}}},
        {Currency::HardCurrency, -200, Reason::SkillLevelUp, {{Counter::HardCurrencySpentOverall, 200}}},
        {Currency::HardCurrency, 50, Reason::Initialization, {{Counter::HardCurrencyGainedOverall, 50}}},
        {Currency::Coins, 5, Reason::LightBonfire, {{Counter::CoinsGainedOverall, 5}}},
        {Currency::Coins,
         -5,
         Reason::ItemUpgrade,
         {{Counter::CoinsSpentOverall, 5}, {Counter::CoinsSpentItemUpgradeOverall, 5}}},
        {Currency::Special, -5, Reason::ItemUpgrade, {{Counter::Currency1SpentOverall, 5}}},
    };
    Player player{ConfigTables()};
    ByHand<AnalyticsCounters> counters;
    const PurchaseService purchases;
    const ManualTime time;
    const Clocks clocks(time);
    counters.Take(player.GetScope(), purchases, clocks);
    for (const auto& expected : cases)
    {
        player.Record().progressionData.currencies[expected.currency] = 1000;
        player.Record().analyticsData = {};
        player.Get<IPlayerCurrencyService>().Change({expected.currency, expected.delta}, {expected.reason});
        AnalyticsData wanted;
        for (const auto& [counter, count] : expected.counted)
            wanted[counter] = count;
        EXPECT_EQ(player.Record().analyticsData.counters, wanted.counters) << NameOf(expected.reason);
    }
}
