// What the places of the land give and take: fires, caves, the wheel, the stone gate, the coach.
#include "game/contracts/Country.hpp"
#include "engine/base/Clocks.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/scene/Templates.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/Features.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/PaymentPopups.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"
#include "game/hud/maps/MapFog.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/levels/Commands.hpp"
#include "game/levels/FastTravelService.hpp"
#include "game/levels/GoalGateService.hpp"
#include "game/levels/PredatorCaveService.hpp"
#include "game/meta/daily/DailyTasksService.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/progression/LuckySpinnerService.hpp"
#include "game/progression/TollService.hpp"
#include "game/shop/offers/ShopService.hpp"
#include "game/world/places/ShortcutGate.hpp"
#include "tests/support/PlayedGame.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

namespace
{
// A game in the Prairies, and what its popups are told. They are answered by the test.
struct Country : PlayedGame
{
    Country()
    {
        Get<EventManager>().Listen<RequestPopupEvent>(*this, [this](const RequestPopupEvent& request) {
            // Given a pointer, any_cast answers nullptr for another type instead of throwing, so
            // other popups pass by. The offer stays until the next one of its kind replaces it.
            if (const auto* const told = std::any_cast<AdOrCurrencyPopupPayload>(&request.payload))
                offer = *told;
        });
    }
    PlayerData& Record() { return Get<IPlayerDataService>().GetPlayerData(); }
    // Gives the record itself, so a test can fill the purse by assigning to it.
    std::int64_t& Gems() { return Record().progressionData.currencies[Currency::HardCurrency]; }

    AdOrCurrencyPopupPayload offer;
};

Toll MakeToll()
{
    // The field rests is a pointer to a member: it tells the toll in which part of AdventureData
    // the end of the rest is kept under the id. The rest is one hour.
    return {.id = "Cave_Prairies_Low",
            .popupId = "Cave",
            .videoText = "STR_EXPLORE",
            .reason = RewardChangeReason::ExploreCave,
            .rests = &AdventureData::predatorCaveCooldownFinishDate,
            .secondsOfRest = 3600};
}
} // namespace

TEST(CountryTest, APlaceIsFreeOnceAndThenHasItsPrice)
{
    Country game;
    auto& tolls = game.Get<TollService>();
    game.Gems() = 25;
    int granted = 0;
    // Asking alone grants nothing; the callback runs when the test takes the offer.
    const auto ask = [&] {
        tolls.Ask(MakeToll(), {}, [&] { ++granted; });
    };

    ask();
    EXPECT_TRUE(game.offer.isFree);
    EXPECT_TRUE(game.offer.take(CostType::Free).IsOk());
    EXPECT_EQ(granted, 1);
    EXPECT_TRUE(game.offer.taken.IsResolved());
    // Must name the same field, id and length as MakeToll, or it would look up another rest.
    const auto findRest = [&] {
        return tolls.FindEndOfRest(&AdventureData::predatorCaveCooldownFinishDate, "Cave_Prairies_Low", 3600);
    };
    const auto rest = findRest();
    // Stops here if no rest was begun, as the value is read through the pointer-like result below.
    ASSERT_TRUE(rest);

    ask();
    EXPECT_FALSE(game.offer.isFree);
    EXPECT_EQ(game.offer.freeUtc, *rest);
    // While the place rests, the free way is refused. The price is 10 gems, 25 - 10 = 15, and the
    // second attempt to pay neither costs nor grants anything.
    EXPECT_FALSE(game.offer.take(CostType::Free).IsOk());
    EXPECT_TRUE(game.offer.take(CostType::CurrencyAmount).IsOk());
    EXPECT_FALSE(game.offer.take(CostType::CurrencyAmount).IsOk()) << "he has it";
    EXPECT_EQ(game.Gems(), 15);
    EXPECT_EQ(granted, 2);
    EXPECT_EQ(findRest(), rest) << "who pays does not make it rest longer";
}

// The phone's clock was years ahead, and is set right while the player is away.
TEST(CountryTest, NoRestIsLongerThanItShouldBe)
{
    Country game;
    auto& events = game.Get<EventManager>();
    auto& shop = game.Get<ShopService>();
    auto& calendar = game.Get<TimeProviderService>();
    // Moves the clock while the game is paused, as on a phone. The game can notice it on Resume
    // and then has two seconds to put its timers right.
    const auto comeBack = [&](double daysAhead) {
        game.Tell(ApplicationNotice::Pause);
        calendar.SetTimeOffset(TimeSpan::FromDays(daysAhead));
        game.Tell(ApplicationNotice::Resume);
        game.Wait(2);
    };
    // About ten years. The tasks, the free pack and the cave all begin their waiting at this false
    // date.
    comeBack(3653);
    // The shop opens on a trigger named in the settings, so this comes before the purchase.
    events.Raise(GameActionTriggeredEvent{game.Get<IConfigService>().GetConfig().featureSettings.unlockShopTrigger, 1});
    game.Get<IFeatures>().Unlock(Feature::DailyTasks);
    const CurrencyPackRow& pack = *game.Get<IConfigService>().GetConfig().currencyPacks.Find("FreeGems");
    ASSERT_TRUE(shop.BuyCurrencyPack(pack).IsOk());
    game.Get<TollService>().Ask(MakeToll(), {}, {});
    ASSERT_TRUE(game.offer.take(CostType::Free).IsOk());

    // Back at the true date, the stored ends lie ten years off; each has to be brought down to the
    // length of its own wait.
    comeBack(0);
    constexpr double Day = 86400;
    EXPECT_LE(game.Get<DailyTasksService>().GetCountdownSeconds().GetValue(), Day);
    EXPECT_GT(game.Get<DailyTasksService>().GetCountdownSeconds().GetValue(), 0);
    EXPECT_LE(shop.FindCurrencyPackTimer(pack.id)->GetSeconds().GetValue(), pack.cooldownDuration);
    game.Get<TollService>().Ask(MakeToll(), {}, {});
    // Shortened, but not ended: the cave still rests, for at most 3600 seconds from now.
    EXPECT_FALSE(game.offer.isFree);
    EXPECT_LE(game.offer.freeUtc, calendar.GetCurrentDateTimeUtc().AddSeconds(MakeToll().secondsOfRest));
}

TEST(CountryTest, EachSpinOfTheWheelIsPaidWithItsPrize)
{
    // Announced first, because the line is written by the Begin at the very end of the test.
    ExpectLog("The wheel NoSuchWheel does not turn");
    Country game;
    auto& wheel = game.Get<LuckySpinnerService>();
    // Has to last for the two spins that are paid with gems.
    game.Gems() = 16;
    game.Record().adventureData.wonLuckySpinner = "CaveChest_Prairies";
    ASSERT_TRUE(wheel.Begin("CaveChest_Prairies"));
    int spun = 0;
    wheel.spun.Listen(game, [&](const RewardCollection& prize) {
        // The first spin gives the prize at 0, the second that at 1, and so on. The count
        // therefore goes up after the comparison.
        EXPECT_EQ(prize, wheel.GetPrizes()[static_cast<std::size_t>(spun)]);
        ++spun;
    });

    const auto types = [&] {
        // Keeps the order of the ways, as the spins below pick theirs with front and back.
        std::vector<CostType> all;
        for (const Cost& way : wheel.GetWays())
            all.push_back(way.GetType());
        return all;
    };
    EXPECT_EQ(types(), std::vector{CostType::Free});
    EXPECT_TRUE(wheel.Spin(wheel.GetWays().front()).IsOk());
    EXPECT_EQ(game.Record().adventureData.wonLuckySpinner, "") << "it is not offered again at the next start";
    EXPECT_EQ(types(), (std::vector{CostType::Ad, CostType::CurrencyAmount}));
    // The last way is the one for gems. The ad is gone afterwards too, although it was not used.
    EXPECT_TRUE(wheel.Spin(wheel.GetWays().back()).IsOk());
    EXPECT_EQ(types(), std::vector{CostType::CurrencyAmount});
    EXPECT_TRUE(wheel.Spin(wheel.GetWays().front()).IsOk());
    EXPECT_TRUE(wheel.GetWays().empty());
    EXPECT_EQ(spun, 3);
    EXPECT_FALSE(wheel.Begin("NoSuchWheel"));
}

TEST(CountryTest, AWonCaveLeadsToTheNextOne)
{
    Country game;
    auto& caves = game.Get<PredatorCaveService>();
    const PredatorCaveRow& cave = *caves.FindCave("Cave_Prairies_Low");
    AdventureData& record = game.Record().adventureData;
    // A reference to the stored entry, set to the last level of the pool so that a win has to wrap
    // round to the first.
    std::string& level = record.predatorCaveCurrentLevel[cave.id] = cave.scenePool.back();
    record.predatorCaveVisit = cave.id;

    // A lost cave keeps its level, but the visit is over and no wheel is won.
    caves.Finish(cave, false);
    EXPECT_EQ(level, cave.scenePool.back());
    EXPECT_EQ(record.predatorCaveVisit, "") << "who lost pays again";
    EXPECT_EQ(caves.GetWonWheel(), "");

    caves.Finish(cave, true);
    EXPECT_EQ(record.predatorCaveCurrentLevel[cave.id], cave.scenePool.front());
    EXPECT_EQ(caves.GetWonWheel(), cave.rewardChestId);
}

TEST(CountryTest, EachMedallionOpensTheGateAStepFurther)
{
    Country game;
    auto& gates = game.Get<GoalGateService>();
    int opened = 0;
    game.Get<EventManager>().Listen<GoalGateOpenedEvent>(game, [&](const GoalGateOpenedEvent&) { ++opened; });
    for (int medallions = 1; medallions <= 3; ++medallions)
    {
        // Also shows, from the second round on, that the step before has used up its medallion.
        EXPECT_FALSE(gates.IsGoalGateReadyToLevelUp(GoalGateId::Portal));
        game.Get<RewardService>().Give({AbstractRewardId::PortalAmulet, 1}, {});
        ASSERT_TRUE(gates.IsGoalGateReadyToLevelUp(GoalGateId::Portal));
        EXPECT_FALSE(gates.IsGoalGateAtMaxLevel(GoalGateId::Portal));
        gates.LevelUpGoalGate(GoalGateId::Portal);
    }
    EXPECT_TRUE(gates.IsGoalGateAtMaxLevel(GoalGateId::Portal));
    // Three steps, but one opening: the event belongs to the last of them.
    EXPECT_EQ(opened, 1);
    gates.ResetGoalGateProgress(GoalGateId::Portal);
    EXPECT_FALSE(game.Get<RewardService>().Has(AbstractRewardId::PortalAmulet));
}

TEST(CountryTest, TheCoachTakesItsFareOnlyForAJourney)
{
    Country game;
    auto& coach = game.Get<FastTravelService>();
    // The assignment gives back the entry itself, so coins follows the purse rather than holding a
    // copy of 100.
    std::int64_t& coins = game.Record().progressionData.currencies[Currency::Coins] = 100;
    EXPECT_FALSE(coach.Travel(TrailhandSpawnLocationId::DesertLow, {}).IsOk()) << "he has never been there";
    EXPECT_FALSE(coach.Travel(TrailhandSpawnLocationId::Ranch, {}).IsOk()) << "he is there";
    EXPECT_EQ(coins, 100);

    // Takes him away from the ranch, so that the same journey refused above is now a real one.
    game.GetHero()->GetObject().SetPosition({60, 0});
    const Promise<> left;
    EXPECT_TRUE(coach.Travel(TrailhandSpawnLocationId::Ranch, left).IsOk());
    EXPECT_TRUE(left.IsResolved());
    // The fare is 75, and 100 - 75 = 25.
    EXPECT_EQ(game.Record().progressionData.currencies[Currency::Coins], 25);
    EXPECT_TRUE(game.Record().adventureData.farePaid.IsValid()) << "given back, should the game end on the way";
    // On arrival the note of the fare is wiped without giving the money back, as the unchanged 25
    // shows.
    EXPECT_TRUE(game.Until(20, [&] { return !game.Record().adventureData.farePaid.IsValid(); }));
    EXPECT_EQ(game.Record().progressionData.currencies[Currency::Coins], 25);

    // Puts the note back as if the game had ended on the way; Initialize then plays the next start
    // and returns the 75.
    game.Record().adventureData.farePaid = coach.GetFare();
    coach.Initialize();
    EXPECT_EQ(game.Record().progressionData.currencies[Currency::Coins], 100);
}

TEST(CountryTest, OnlyItsGateBarsAShortcut)
{
    for (const char* const level : {"PrairiesLevel", "MountainsLevel", "DesertLevel", "JungleLevel"})
    {
        PlayedGame game(level);
        // Comes before the paths are measured, so that a broken bridge is not taken for what bars
        // the way.
        game.RepairBridges();
        auto& paths = game.Get<PathFinder>();
        Scene& land = *game.GetWorld().FindScene(level);
        EXPECT_FALSE(land.FindAll<ShortcutGate>().empty());
        for (ShortcutGate* const gate : land.FindAll<ShortcutGate>())
        {
            // The two points are 3 apart in a straight line, one on each side of the gate. With it
            // closed the way round must be longer than 95, with it open shorter than 8.
            const Vector2 here = gate->GetObject().GetPosition(), before = here - Vector2{0, 1.5f},
                          behind = here + Vector2{0, 1.5f};
            EXPECT_GT(paths.FindNow(before, behind).GetLength(), 95) << level << ": it spares less than 15 seconds";
            gate->GetObject().SetActive(false);
            // Switching the gate off does not by itself open the way: the level has to update the
            // paths at that spot, and a frame passes before they are asked again. Gates opened
            // here stay open for the ones that follow in the loop.
            land.FindAll<GameLevel>().front()->UpdatePaths(gate->GetObject());
            game.NextFrame();
            EXPECT_LT(paths.FindNow(before, behind).GetLength(), 8) << level << ": it leads nowhere";
        }
    }
}

TEST(MapFogTest, OpensWhereTheHeroHasBeen)
{
    MapFog fog;
    // Reaches from -100 to 100 across and from -60 to 60 upwards.
    fog.Cover(Rect::FromSize({-100, -60}, {200, 120}));
    for (int x = 0; x < 5; ++x)
    {
        // Asked before each pair of visits, so the places 0 to 3 leave no work waiting; it is
        // there after x = 4. Visiting a place twice changes nothing.
        EXPECT_FALSE(fog.IsBusy());
        fog.Visit({static_cast<float>(x), 0});
        fog.Visit({static_cast<float>(x), 0});
    }
    EXPECT_TRUE(fog.IsBusy());
    // The work is spread over frames, and five steps must be enough for it.
    for (int frame = 0; frame < 5; ++frame)
        fog.Step();
    EXPECT_FALSE(fog.IsBusy());
    EXPECT_TRUE(fog.IsClear({0, 0}));
    EXPECT_TRUE(fog.IsClear({0, 7}));
    // The sight ends somewhere between 7 and 9.
    EXPECT_FALSE(fog.IsClear({0, 9}));

    fog.Visit({-100, -60}); // at a corner, only what lies inside
    fog.Finish();
    EXPECT_TRUE(fog.IsClear({-98, -58}));

    fog.Visit({50, 0});
    // Laid while the visit to (50, 0) may still be waiting. The new land contains that point as
    // well, so a visit carried over would show as a clear spot.
    fog.Cover(Rect::FromSize({0, 0}, {60, 20}));
    fog.Finish();
    EXPECT_FALSE(fog.IsClear({50, 0})) << "the next land has its own fog";
}

TEST(CountryTest, TheCoachTakesNoCattle)
{
    Country game;
    // The place has to be known and the fare affordable, so that cattle is the one thing in
    // question.
    game.Get<AdventureService>().UnlockFastTravelLocation(TrailhandSpawnLocationId::PrairiesMid, false);
    game.Record().progressionData.currencies[Currency::Coins] = 1000;
    auto& coach = game.Get<FastTravelService>();
    EXPECT_FALSE(coach.IsCattleToStay());
    const CattleEntity& turkey = game.Add<CattleEntity>(NonPlayerEntityId::Turkey1, {2, 0});
    // Nobody throws the lasso here: the turkey stands near the hero and is attached within ten
    // seconds.
    ASSERT_TRUE(game.Until(10, [&] { return turkey.IsAttached(); }));
    EXPECT_TRUE(coach.IsCattleToStay()) << "he is told so before he pays";
    EXPECT_TRUE(coach.Travel(TrailhandSpawnLocationId::PrairiesMid, {}).IsOk());
    // While the levels change there may be no hero at all, which is asked first so that the lasso
    // is not read through a null pointer.
    EXPECT_TRUE(game.Until(5, [&] { return !game.GetHero() || !game.GetHero()->GetLasso().IsCarryingCattle(); }));
}

TEST(CountryTest, TheLakeIsBackOnceMaBrambleIsBeaten)
{
    Country game;
    // Makes a new lake for each question, so that it is built from the present state of the
    // record. Exactly one of the two looks may be on.
    const auto isWet = [&] {
        const GameObject& lake = game.Get<Templates>().Create("prairies-lake");
        EXPECT_NE(lake.FindChild("Dry")->IsActive(), lake.FindChild("Back again")->IsActive());
        return lake.FindChild("Back again")->IsActive();
    };
    game.Get<AdventureService>().CompleteBiomeBoss(BiomeId::Desert);
    // A boss of another land does not bring the water back; it takes the one of the jungle.
    EXPECT_FALSE(isWet());
    game.Get<AdventureService>().CompleteBiomeBoss(BiomeId::Jungle);
    EXPECT_TRUE(isWet());
}
