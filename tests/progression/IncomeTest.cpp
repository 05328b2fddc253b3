#include "game/progression/buildings/CurrencyPassiveFarmingService.hpp"

#include "engine/base/TimeProviderService.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/IStartLevel.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/screen/ScreenTransitionService.hpp"
#include "game/core/start/GameLoader.hpp"
#include "game/core/start/SceneLoadingService.hpp"
#include "game/progression/buildings/WelcomeBackService.hpp"
#include "tests/meta/JourneyPlayer.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/MainThread.hpp"
#include "tests/support/Player.hpp"

#include <gtest/gtest.h>

namespace
{
struct SeenLevel : IStartLevel
{
    Promise<> LoadStartLevel() override { return Promise<>::Resolved(); }
};

// Two yards that earn half a coin a minute, up to 100, and a gem each 100 minutes.
struct Income : testing::Test
{
    MainThread main;
    Player player{MakeTables()};
    PlayerData& record = player.Record();
    TestVideos& videos = player.Get<TestVideos>();
    ByHand<TimeProviderService> calendar;
    ByHand<CurrencyPassiveFarmingService> farms;
    ByHand<GameLoader> loader;
    Localization texts{""};
    TestAttention attention;
    ByHand<WelcomeBackService> welcome;
    std::shared_ptr<CurrencyPassiveFarmingInfo> yard, otherYard;
    std::vector<RequestPopupEvent> popups;

    Income()
    {
        calendar.Take(main.clocks);
        farms.Take(player.GetScope(), calendar, main.calls);
        welcome.Take(player.GetScope(), loader, farms, videos, attention, calendar, texts);
        player.Take<RequestPopupEvent>([this](const auto& request) { popups.push_back(request); });
        player.Take<GetCurrencyRewardEvent>([this](const GetCurrencyRewardEvent& reward) {
            player.Get<IPlayerCurrencyService>().Change(reward.currencyAmount, reward.why);
        });
        Return();
    }
    static ConfigTables MakeTables()
    {
        ConfigTables tables;
        for (const BuildingId id : {BuildingId::YardPrairies, BuildingId::YardMountain})
        {
            BuildingRow building;
            building.id = NameOf(id);
            building.buildingId = id;
            building.currencyPassiveFarming = Currency::Coins;
            tables.buildings.Add(building);
            BuildingUpgradeRow level;
            level.id = building.id + "0";
            level.buildingId = id;
            level.currencyPassiveFarmingMax = 100;
            level.currencyPassiveFarmingIncomePerMinute = 0.5f;
            tables.buildingUpgrades.Add(level);
        }
        tables.settings.gemPassiveFarmingMax = 10;
        tables.settings.gemPassiveFarmingIncomePerMinute = 0.01f;
        tables.settings.isWelcomeBackPopupEnabled = true;
        tables.settings.minTimeBetweenWelcomeBackPopupDisplays = {7200};
        return tables;
    }
    // As after a start of the game, or a journey.
    void Return()
    {
        yard = otherYard = nullptr;
        yard = farms.Open(BuildingId::YardPrairies, {});
        otherYard = farms.Open(BuildingId::YardMountain, {});
    }
    void PassInBackground(double minutes)
    {
        calendar.SetTimeOffset({calendar.GetTimeOffset().ticks + TimeSpan::FromMinutes(minutes).ticks});
        farms.OnApplication(ApplicationNotice::Resume);
    }
    void PassOffline(double minutes)
    {
        PassInBackground(minutes);
        Return();
    }
    std::int64_t Held() const { return yard->currentAmount.GetValue(); }
};
} // namespace

TEST_F(Income, FollowsTheSavedStartAndTheClock)
{
    PassOffline(90);
    EXPECT_EQ(Held(), 45);
    main.Await(main.calls.Wait(Clock::Real, 123));
    EXPECT_EQ(Held(), 46) << "in play it goes on";
    EXPECT_EQ(farms.Collect("YardPrairies", RewardChangeReason::OfflineIncomeManual, 2.5f), 115);
    EXPECT_EQ(farms.Collect("YardPrairies", RewardChangeReason::OfflineIncomeManual), 0) << "nothing twice";
    EXPECT_EQ(player.Coins(), 115);

    PassOffline(100'000);
    EXPECT_EQ(Held(), 100);
    EXPECT_FALSE(farms.FindWhenAllAreFull());
    record.buildingsData.currencyPassiveFarmingStartDateTime["YardPrairies"] =
        calendar.GetCurrentDateTimeUtc() + TimeSpan::FromDays(300);
    Return();
    EXPECT_EQ(Held(), 0);
    PassOffline(10);
    EXPECT_EQ(Held(), 5) << "a calendar that was ahead and is set right";
}

TEST_F(Income, WelcomeAlsoComesToWhoNeverEndedTheGame)
{
    for (const double minutes : {5.0, 200.0})
    {
        EXPECT_TRUE(attention.waiting.empty()) << "five minutes are no absence";
        welcome.OnApplication(ApplicationNotice::Pause);
        PassInBackground(minutes);
        welcome.OnApplication(ApplicationNotice::Resume);
    }
    ASSERT_EQ(attention.waiting.size(), 1);
    attention.waiting.front().Resolve();
    EXPECT_EQ(popups.size(), 1);
}

TEST_F(Income, WelcomeComesOnceInAWhileAndSaysWhatIsPaid)
{
    welcome.TryShow().IgnoreErrors();
    EXPECT_TRUE(popups.empty()) << "nothing was earned";
    PassOffline(10);
    welcome.TryShow().IgnoreErrors();
    ASSERT_EQ(popups.size(), 1);
    EXPECT_EQ(std::any_cast<WelcomeBackPopupPayload>(popups[0].payload).earned,
              (std::vector<CurrencyAmount>{{Currency::Coins, 10}}));
    PassInBackground(2);
    EXPECT_EQ(farms.CountTotals().front().amount, 10) << "what it shows is what he gets";

    EXPECT_TRUE(welcome.Multiply(1.5f));
    videos.EndWatched();
    EXPECT_EQ(player.Coins(), 14) << "7.5 from each yard";
    ASSERT_EQ(popups.size(), 2);
    EXPECT_EQ(std::any_cast<ResourcesClaimPopupPayload>(popups[1].payload).goods.currencyRewards,
              (std::vector<CurrencyAmount>{{Currency::Coins, 14}}));
    popups[0].hidden.Resolve();

    PassOffline(100);
    welcome.TryShow().IgnoreErrors();
    EXPECT_EQ(popups.size(), 2) << "not again within two hours";
    PassOffline(20);
    welcome.TryShow().IgnoreErrors();
    EXPECT_EQ(popups.size(), 3);
}

TEST_F(Income, WhoWasAwayForAMinuteIsNotGreeted)
{
    SceneLoadingService scenes;
    ScreenTransitionService transitions;
    SeenLevel level;
    loader.Take(player.GetScope(), scenes, transitions, level);
    PassOffline(200);
    for (const auto& [minutesAway, popupsThen] : {std::pair(1, 0u), {120, 1u}})
    {
        record.lastSaveTimeUtc = calendar.GetCurrentDateTimeUtc();
        PassOffline(minutesAway);
        welcome.Initialize();
        loader.BeginPlay().IgnoreErrors();
        EXPECT_EQ(popups.size(), popupsThen) << minutesAway;
    }
}

TEST_F(Income, AVideoThatDoesNotPayCostsNothing)
{
    PassOffline(40);
    welcome.TryShow().IgnoreErrors();
    int ended = 0;
    welcome.videoEnded.Listen(player, [&] { ++ended; });
    welcome.Multiply(3);
    videos.BreakOff();
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(player.Coins(), 0);
    EXPECT_EQ(farms.CountTotals().front().amount, 40) << "it is still there";

    welcome.Multiply(3);
    videos.video.ended.Resolve();
    welcome.Claim();
    EXPECT_EQ(player.Coins(), 40);
    videos.video.earned.Resolve();
    EXPECT_EQ(player.Coins(), 120) << "one that pays late pays the rest";
}
