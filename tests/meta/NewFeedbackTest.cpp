#include "game/contracts/NewFeedback.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/Popups.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/input/InputService.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/screens/ConfirmationPopup.hpp"
#include "tests/support/PlayedGame.hpp"
#include "tests/support/TestLog.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

// Behind a popup a blueprint and two keys are gained: they wait for its end, then come item by item, the reward last,
// and the game stands still until all are over. That one has no picture changes nothing.
TEST(NewFeedbackTest, WhatIsNewComesOneByOneAndTheGameGoesOn)
{
    ExpectLog("There is no sprite \"no such picture\"");
    PlayedGame game;
    game.Wait(1);
    std::vector<std::string> shown;
    auto& events = game.Get<EventManager>();
    events.Listen<ShowNewFeedbackRequest>(game, [&](const auto& request) { shown.push_back(request.what.picture); });
    events.Ask(OpenPopup(ConfirmationPopupPayload{"Really?", "Yes"}));
    game.Get<RewardService>().Give({{}, {{ItemId::Axe1, 1}}, {{AbstractRewardId::BlueprintHat, 1}}}, {});
    game.Get<INewFeedbackService>().Show(Attention::NewItem, {"no such picture", "STR_TIP"}).IgnoreErrors();
    game.Wait(1);
    EXPECT_TRUE(shown.empty());

    game.Get<PopupService>().CloseTopmost();
    const Clocks& clocks = game.Get<Clocks>();
    ASSERT_TRUE(game.Until(2, [&] { return !shown.empty(); }));
    const double before = clocks.Get(Clock::Game);
    ASSERT_TRUE(game.Until(3, [&] { return game.Get<InputService>().IsPlayerInputEnabled(); }));
    EXPECT_THAT(shown, testing::ElementsAre("Axe1", "no such picture", "BlueprintHat"));
    EXPECT_NEAR(clocks.Get(Clock::Game), before, 0.1);
    game.Wait(0.5f);
    EXPECT_GT(clocks.Get(Clock::Game), before + 0.3);
}

// The one he begins with is none, and one that is a reward is announced as that alone.
TEST(NewFeedbackTest, AHorseIsNewOnce)
{
    PlayedGame game;
    std::vector<std::string> shown;
    auto& events = game.Get<EventManager>();
    events.Listen<ShowNewFeedbackRequest>(game, [&](const auto& request) { shown.push_back(request.what.picture); });
    game.Get<RewardService>().Give(AbstractRewardAmount{AbstractRewardId::HellStallion, 1}, {});
    events.Raise(HorseBoughtEvent{HorseId::Unicorn});
    game.Wait(3);
    EXPECT_THAT(shown, testing::UnorderedElementsAre("Unicorn_UI", "HellStallion"));
}
