#include "game/playerdata/loot/LootService.hpp"
#include "game/playerdata/loot/PopResourcesService.hpp"

#include "engine/base/Random.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/MainThread.hpp"
#include "tests/support/Player.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

namespace
{
// Draws what the test says, and counts.
struct Draws : IRandom
{
    float Unit() override { return 0; }
    std::int64_t Integer(std::int64_t least, std::int64_t end) override
    {
        ++count;
        const std::int64_t drawn = numbers.empty() ? least : numbers.front();
        if (!numbers.empty())
            numbers.pop_front();
        EXPECT_TRUE(least <= drawn && drawn < end);
        return drawn;
    }
    std::deque<std::int64_t> numbers;
    int count = 0;
};

struct Level : IExperienceService
{
    int GetLevel() const override { return level; }
    std::int64_t GetProgress() const override { return 0; }
    std::int64_t GetTarget() const override { return 0; }
    int level = 3;
};
} // namespace

TEST(LootTest, EachEntryIsRolledOnItsOwn)
{
    ConfigTables tables;
    tables.loot.Add({"Wolf", {{100, ItemId::Hide_Common, ""}, {0, ItemId::Wood, ""}, {50, ItemId::None, "Pool"}}});
    tables.lootPools.Add({"Pool", {{{3}, ItemId::Twigs}, {{1}, ItemId::Hide_Common}}});
    tables.lootPools.Add({"Nothing", {{{0}, ItemId::Twigs}, {{0}, ItemId::Wood}}});
    tables.currencyPools.Add({"Coins", {{{4}, {Currency::Coins, 50}}}});
    const Config config(std::move(tables));
    Draws draws;
    ByHand<LootService> loot;
    loot.Take(config, draws);

    const struct
    {
        std::deque<std::int64_t> draws;
        std::vector<ItemId> items;
    } cases[] = {{{100, 1, 51}, {ItemId::Hide_Common}},
                 {{1, 1, 50, 2}, {ItemId::Hide_Common, ItemId::Twigs}},
                 {{1, 1, 1, 3}, {ItemId::Hide_Common, ItemId::Hide_Common}}};
    for (const auto& expected : cases)
    {
        draws.numbers = expected.draws;
        EXPECT_EQ(loot.Roll("Wolf"), expected.items);
    }
    EXPECT_TRUE(loot.Roll("Bear").empty());
    EXPECT_EQ(loot.GetPossibleItems("Wolf"), (std::vector{ItemId::Hide_Common, ItemId::Wood, ItemId::Twigs}));

    draws.numbers = {4};
    EXPECT_EQ(loot.Spin({"", "Pool", "Coins", ""}), (RewardCollection{{{Currency::Coins, 50}}, {}, {}}));
    EXPECT_TRUE(loot.Spin({"", "Nothing", "", ""}).IsEmpty()) << "no prize is not an empty one";
}

TEST(PopResourcesTest, ComesGrowsAndPaysForAVideo)
{
    ExpectLog("RequestPopupEvent");
    ConfigTables tables;
    tables.settings.popResourcesTimeToShow = {100};
    tables.settings.popResourcesTimeToHide = {10};
    tables.settings.unlockPopResourcesTrigger = "Unlocked";
    PopResourceRow row;
    row.id = "Coins";
    row.currency = Currency::Coins;
    row.trailhandLevelMin = 3;
    row.baseAmount = 100;
    row.progressionGrowthMultiplier = 0.1f;
    row.impressionGrowthMultiplier = 0.5f;
    tables.popResources.Add(row);
    Player player{std::move(tables)};
    MainThread main;
    TestVideos videos;
    Level level;
    Draws draws;
    ByHand<TimeProviderService> time;
    time.Take(main.clocks);
    ByHand<PopResourcesService> service;
    service.Take(player.GetScope(), main.calls, videos, level, time, draws);
    service.Initialize();
    const auto pass = [&](double seconds) {
        main.Await(main.calls.Wait(Clock::Real, seconds));
        return service.GetIsVisible().GetValue();
    };
    EXPECT_FALSE(pass(150)) << "not unlocked";
    player.Get<EventManager>().Raise(GameActionTriggeredEvent{"Unlocked", 1});
    level.level = 2;
    EXPECT_FALSE(pass(150)) << "nothing for this level yet";
    level.level = 3;
    EXPECT_TRUE(pass(55));
    EXPECT_EQ(service.GetInfo().amount, 130);
    EXPECT_FALSE(pass(10)) << "hides by itself";

    EXPECT_TRUE(pass(100));
    EXPECT_EQ(service.GetInfo().amount, 180);
    videos.isAvailable = false;
    service.TryShowRewardedVideo();
    EXPECT_TRUE(service.GetIsVisible().GetValue()) << "no video: it stays";
    videos.isAvailable = true;
    service.TryShowRewardedVideo();
    EXPECT_TRUE(pass(50)) << "while the video plays";
    videos.EndWatched();
    EXPECT_EQ(player.Coins(), 180);
    EXPECT_FALSE(service.GetIsVisible().GetValue());

    EXPECT_TRUE(pass(105));
    service.TryShowRewardedVideo();
    videos.BreakOff();
    EXPECT_EQ(player.Coins(), 180);
    EXPECT_TRUE(pass(105)) << "it goes on";

    main.time.Pass(3600);
    service.OnApplication(ApplicationNotice::Resume);
    EXPECT_FALSE(service.GetIsVisible().GetValue()) << "its time ran out while he was away";
    EXPECT_FALSE(pass(50)) << "the next one takes its time";
    EXPECT_EQ(draws.count, 0) << "a single row is not drawn";
}
