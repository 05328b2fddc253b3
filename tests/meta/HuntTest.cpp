#include "game/contracts/IPlayerDataService.hpp"
#include "game/creatures/HostileEntity.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

// A kill is the hero's only if he, or something of his, dealt the last blow.
TEST(HuntTest, OnlyTheHerosOwnKillsAreHisTask)
{
    PlayedGame game;
    auto& journey = game.Get<PlayerJourneyService>();
    ASSERT_TRUE(journey.AssignJourneyMissionWithId("HuntCoyotes"));
    const auto& progress = journey.GetCurrentPlayerTaskInfo()->GetProgress();
    const auto addCoyote = [&]() -> PredatorEntity& {
        return game.Add<PredatorEntity>(NonPlayerEntityId::Coyote, {6, 0});
    };
    addCoyote().ProcessDamage(10000, &addCoyote());
    EXPECT_EQ(progress.GetValue(), 0);
    addCoyote().ProcessDamage(10000, &game.GetHero()->GetMovement());
    EXPECT_EQ(progress.GetValue(), 1);
    AnalyticsData& counted = game.Get<IPlayerDataService>().GetPlayerData().analyticsData;
    EXPECT_EQ(counted[AnalyticsCounter::EnemiesKilledOverall], 1);
}
