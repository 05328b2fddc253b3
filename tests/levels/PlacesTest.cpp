#include "engine/paths/PathFinder.hpp"
#include "game/config/Config.hpp"
#include "game/config/IConfigService.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/Input.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/core/start/GameLoader.hpp"
#include "game/input/InputService.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/levels/Commands.hpp"
#include "tests/support/PlayedGame.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

// A hint of the death screen leads to the workshop once; the next death leads where it did before.
TEST(Places, AOneTimePlaceServesOneReturn)
{
    PlayedGame game;
    auto& adventure = game.Get<AdventureService>();
    auto& popups = game.Get<PopupService>();
    adventure.SetRespawnTrailhandLocation(TrailhandSpawnLocationId::RanchGeneralStore, false);
    adventure.SetRespawnTrailhandLocation(TrailhandSpawnLocationId::PrairiesMid, true); // he fell in a cave there
    adventure.SetRespawnTrailhandLocation(TrailhandSpawnLocationId::RanchWorkshop, true);
    for (const auto place : {TrailhandSpawnLocationId::RanchWorkshop, TrailhandSpawnLocationId::RanchGeneralStore})
    {
        const Ref<TrailhandEntity> dead(game.GetHero());
        dead->ProcessDamage(10000, nullptr);
        game.Wait(0.2f);
        EXPECT_FALSE(game.Get<InputService>().IsUiInputEnabled()) << "the dead tap no buttons";
        ASSERT_TRUE(game.Until(5, [&] { return popups.IsPopupActive(PopupId::DeadScreen); }));
        game.Wait(0.1f);
        EXPECT_FALSE(game.Get<InputService>().IsUiInputEnabled()) << "nor before they can read them";
        game.Wait(1);
        EXPECT_TRUE(game.Get<InputService>().IsUiInputEnabled());
        popups.CloseTopmost();
        ASSERT_TRUE(
            game.Until(10, [&] { return !dead && game.GetHero() && game.Get<InputService>().IsPlayerInputEnabled(); }));
        const auto* const there = game.Get<GameplayManagementService>().FindTrailhandSpawnLocation(place);
        ASSERT_TRUE(there);
        EXPECT_LT(glm::distance(game.GetHero()->GetPosition(), there->GetSpawnPosition()), 1);
    }
}

TEST(Places, TheTownTakesHimInOnceItsGateIsOpen)
{
    PlayedGame game;
    const auto* const store =
        game.Get<GameplayManagementService>().FindTrailhandSpawnLocation(TrailhandSpawnLocationId::RanchGeneralStore);
    const auto isWayOpen = [&] {
        return game.Get<PathFinder>().GetGrid().AreConnected(game.GetHero()->GetPosition(), store->GetSpawnPosition());
    };
    EXPECT_FALSE(isWayOpen());
    game.Get<EventManager>().Raise(
        GameActionTriggeredEvent{game.Get<IConfigService>().GetConfig().featureSettings.openTownGateTrigger, 1});
    game.NextFrame();
    EXPECT_TRUE(isWayOpen());
    EXPECT_EQ(game.Get<AdventureService>().GetRespawnTrailhandSpawnLocationId(), TrailhandSpawnLocationId::PrairiesMid);
}

// Whoever dies shortly before a journey arrives alive, and is not told of his death there.
TEST(Places, AJourneyBringsTheDeadBack)
{
    for (const float secondsBefore : {0.0f, 0.8f})
    {
        PlayedGame game;
        const Ref<TrailhandEntity> dead(game.GetHero());
        dead->ProcessDamage(10000, nullptr);
        game.Wait(secondsBefore);
        const Promise<> journey = game.Get<CommandController>().FastTravel(TrailhandSpawnLocationId::Ranch,
                                                                           LevelLoadReason::BossTimerFinished);
        ASSERT_TRUE(game.Until(20, [&] { return journey.IsResolved(); }));
        game.Wait(2);
        EXPECT_FALSE(game.Get<PopupService>().IsPopupActive()) << secondsBefore;
        EXPECT_TRUE(!dead && game.GetHero() && game.GetHero()->IsAlive());
        EXPECT_TRUE(game.Get<InputService>().IsPlayerInputEnabled());
    }
}

TEST(Places, NobodyDiesWhileTheDoorsOpen)
{
    PlayedGame game;
    const Ref<TrailhandEntity> leaving(game.GetHero());
    const Promise<> journey =
        game.Get<CommandController>().FastTravel(TrailhandSpawnLocationId::Ranch, LevelLoadReason::FastTravelMap);
    ASSERT_TRUE(game.Until(20, [&] { return !leaving && game.GetHero(); }));
    while (!journey.IsSettled())
    {
        game.GetHero()->ProcessDamage(10000, nullptr);
        game.NextFrame();
    }
    EXPECT_TRUE(game.GetHero()->IsAlive());
    game.GetHero()->ProcessDamage(10000, nullptr);
    EXPECT_FALSE(game.GetHero()->IsAlive()) << "from now on he has to look after himself";
}

TEST(Places, WhoDiesBeforeAJourneyThatFailsComesBackAllTheSame)
{
    PlayedGame game;
    game.GetHero()->ProcessDamage(10000, nullptr);
    game.Wait(0.5f);
    const Promise<> journey =
        game.Get<LevelLoadingService>().LoadLevel({.level = "PrairiesLevel", .midTransitionFinished = [] {
                                                       throw std::runtime_error("the coach has lost a wheel");
                                                   }});
    journey.IgnoreErrors();
    EXPECT_TRUE(game.Until(20, [&] { return game.Get<PopupService>().IsPopupActive(PopupId::DeadScreen); }));
    EXPECT_TRUE(journey.IsRejected());
}

TEST(Places, TheMapKnowsTheNearest)
{
    PlayedGame game;
    const auto& gameplay = game.Get<GameplayManagementService>();
    EXPECT_EQ(gameplay.GetNearestLevelWorldMapTrailhandPositionId({-70, 3}), "RanchGeneralStore");
    EXPECT_EQ(gameplay.GetNearestLevelWorldMapTrailhandPositionId({210, -9}), "PrairiesMid");

    const Promise<> cave = game.Get<LevelLoadingService>().LoadLevel({.level = "PrairiesPredatorCaveArea1"});
    ASSERT_TRUE(game.Until(20, [&] { return cave.IsResolved(); }));
    EXPECT_EQ(gameplay.GetNearestLevelWorldMapTrailhandPositionId({210, -9}), "");
}

TEST(Places, AStepThatFailsAtTheStartOfPlayHoldsUpNoOther)
{
    ExpectLog("no gift today");
    ExpectLog("nobody to welcome");
    PlayedGame game;
    auto& loader = game.Get<GameLoader>();
    bool arePurchasesResumed = false;
    loader.AddStartStep([] { return Promise<>::Rejected("no gift today"); });
    loader.AddStartStep([]() -> Promise<> { throw std::runtime_error("nobody to welcome"); });
    loader.AddStartStep([&] {
        arePurchasesResumed = true;
        return Promise<>::Resolved();
    });
    const Promise<> started = loader.BeginPlay();
    ASSERT_TRUE(game.Until(20, [&] { return started.IsResolved(); }));
    EXPECT_TRUE(arePurchasesResumed);
}

// While all input is stopped, the key that closes popups is too.
TEST(Places, NoKeyClosesAPopupWhileInputIsStopped)
{
    PlayedGame game;
    auto& popups = game.Get<PopupService>();
    game.Get<EventManager>().Ask(OpenPopup(CompensationGiftPopupPayload()));
    game.Wait(1);
    ::Hold stopped = BlockInput(game.Get<EventManager>(), InputType::All, "something is shown");
    game.Hold(Key::E, 0.1f);
    game.Wait(1);
    EXPECT_TRUE(popups.IsPopupActive());
    stopped.Release();
    game.Hold(Key::E, 0.1f);
    game.Wait(1);
    EXPECT_FALSE(popups.IsPopupActive());
}
