#include "game/contracts/Camera.hpp"
#include "game/levels/flying/FlyUIElementService.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

TEST(FlightsTest, OfTwoThatCountTheSameTheOneThatIsLeftCounts)
{
    PlayedGame game;
    auto& flights = game.Get<FlyUIElementService>();
    auto& first = game.AddObject("First", {0, 0}).Add<FlyUIElementTargetExperience>();
    auto& second = game.AddObject("Second", {0, 0}).Add<FlyUIElementTargetExperience>();
    EXPECT_EQ(flights.FindTarget(FlyUIElementReason::None), &first);
    first.GetObject().Destroy();
    game.NextFrame();
    EXPECT_EQ(flights.FindTarget(FlyUIElementReason::None), &second);
    second.GetObject().Destroy();
    game.NextFrame();
    EXPECT_EQ(flights.FindTarget(FlyUIElementReason::None), nullptr);
}

// What waits for it hears of its end in any case.
TEST(FlightsTest, ArrivesUnlessTheCameraTakesTheDisplayAway)
{
    PlayedGame game;
    auto& flights = game.Get<FlyUIElementService>();
    const FlyUIElementTarget& bar = *flights.FindTarget(FlyUIElementReason::PlayerExperience);
    int arrived = 0, ended = 0;
    const auto fly = [&] {
        flights.Show("flying-reward", {.sprite = "icon-experience",
                                       .source = &game.GetHero()->GetObject(),
                                       .target = &bar.GetPlace(),
                                       .arrived = [&] { ++arrived; },
                                       .ended =
                                           [&] {
                                               ++ended;
                                           }});
    };
    fly();
    game.Wait(3);
    EXPECT_EQ(arrived, 1);
    EXPECT_EQ(ended, 1);
    fly();
    game.Wait(0.5f);
    game.Get<EventManager>().Ask(SetCameraTargetEvent{.target = &game.GetHero()->GetObject(), .hidesHud = true});
    EXPECT_EQ(arrived, 1);
    EXPECT_EQ(ended, 2);
}
