#include "engine/base/TimeScaleService.hpp"
#include "game/shop/adverts/AdsService.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

TEST(Adverts, AVideoPaysOnceHoweverItEnds)
{
    PlayedGame game;
    auto& ads = game.Get<AdsService>();
    const struct
    {
        AdvertEnding ending;
        int rewards;
    } cases[] = {{AdvertEnding::Rewarded, 1},     {AdvertEnding::RewardFirst, 1}, {AdvertEnding::RewardLate, 1},
                 {AdvertEnding::RewardUntold, 1}, {AdvertEnding::BrokenOff, 0},   {AdvertEnding::EndUntold, 1},
                 {AdvertEnding::Rewarded, 1}};
    for (const auto& [ending, rewards] : cases)
    {
        game.Get<PhoneScript>().SetAdvertEnding(ending);
        int earned = 0;
        const auto video = ads.Show("Test", {});
        ASSERT_TRUE(video) << NameOf(ending);
        video->earned.Then(ads, [&] { ++earned; }).IgnoreErrors();
        game.Wait(1);
        EXPECT_FALSE(game.Get<ITimeScaleService>().GetTimeScaleReasons().empty()) << "the game stands still";
        game.Wait(ending == AdvertEnding::EndUntold ? 125 : 40);
        EXPECT_EQ(earned, rewards) << NameOf(ending);
        EXPECT_TRUE(video->ended.IsSettled()) << NameOf(ending);
    }
}
