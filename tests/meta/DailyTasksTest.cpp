#include "game/contracts/Experience.hpp"
#include "game/contracts/Features.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/Notifications.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/meta/daily/DailyTasksService.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace
{
// A hero of level 10 with tasks of the game's own balance.
class Day : public Owner
{
public:
    Day()
    {
        Events().Ask(GainExperienceEvent{3000, ExperienceReason::Cheat});
        game.Get<IFeatures>().Unlock(Feature::DailyTasks);
        Events().Listen<NewDailyTasksReadyEvent>(*this, [this](const auto&) { ++newSets; });
    }
    EventManager& Events() const { return game.Get<EventManager>(); }
    DailyTasksService& Tasks() const { return game.Get<DailyTasksService>(); }
    PlayerData& Record() const { return game.Get<IPlayerDataService>().GetPlayerData(); }
    std::string Do(const DailyTaskInfo& task, int times) const
    {
        Events().Raise(GameActionTriggeredEvent{task.row->gameAction, times});
        return task.row->id;
    }

    PlayedGame game;
    int newSets = 0;
};
} // namespace

TEST(DailyTasksTest, GivesFiveWithOneHardAndTheirPointsFillTheRoad)
{
    Day day;
    const std::vector<DailyTaskInfo> tasks = day.Tasks().GetTasks();
    ASSERT_EQ(tasks.size(), 5u);
    EXPECT_EQ(std::ranges::count_if(tasks, [](const DailyTaskInfo& task) { return task.row->isHard; }), 1);
    EXPECT_FALSE(day.Tasks().ClaimTask(tasks[0].row->id)) << "nothing is done yet";
    for (const DailyTaskInfo& task : tasks)
    {
        day.Do(task, -5); // money spent counts for nothing
        const std::string id = day.Do(task, task.row->trackValue + 1);
        EXPECT_TRUE(day.Tasks().ClaimTask(id));
        EXPECT_FALSE(day.Tasks().ClaimTask(id));
    }
    EXPECT_GE(day.Tasks().GetCurrentRewardRoadProgress(), 100);
}

// Also when the lid's picture is still closed: who taps twice, or at midnight, is paid once.
TEST(DailyTasksTest, AChestPaysOnceAndOnlyOnItsDay)
{
    Day day;
    const std::string first = day.Tasks().GetMilestones()[0].row->id;
    EXPECT_FALSE(day.Tasks().ClaimMilestone(first)) << "not reached";
    day.Tasks().AddRoadPoints(45);
    EXPECT_TRUE(day.Tasks().ClaimMilestone(first));
    EXPECT_FALSE(day.Tasks().ClaimMilestone(first));
    day.Tasks().Refresh();
    EXPECT_EQ(day.newSets, 1);
    EXPECT_FALSE(day.Tasks().IsAnyRoadRewardReadyToClaim());
    EXPECT_TRUE(day.Tasks().AreCurrentTasksNewForThePlayer());
}

// Where he was before, the day would have ended in an hour.
TEST(DailyTasksTest, WhoHasFlownWestKeepsThemUntilMidnight)
{
    Day day;
    DateTime& end = day.Record().dailyTasksData.currentTasksFinishDate;
    const DateTime midnight = end;
    const DateTime there = day.game.Get<ITimeProviderService>().GetCurrentDateTimeUtc().AddSeconds(3600);
    ASSERT_LT(there, midnight);
    end = there;
    day.Tasks().OnApplication(ApplicationNotice::Resume);
    EXPECT_EQ(end, midnight);
    end = there;
    day.Tasks().Initialize();
    EXPECT_EQ(end, midnight);
    EXPECT_EQ(day.newSets, 0);
}

TEST(DailyTasksTest, MoneyInAChestGrowsWithTheHeroAndIsRoundedToEven)
{
    Day day;
    const int level = day.game.Get<IExperienceService>().GetLevel();
    RewardRoadMilestoneRow chest;
    chest.rewardCurrencyAmount = {Currency::Coins, 100};
    chest.progressionGrowthMultiplier = 0.1f;
    EXPECT_EQ(day.Tasks().GetMilestoneRewards(chest).currencyRewards[0].amount, 100 + 10 * level);
    chest.rewardCurrencyAmount.amount = 1;
    chest.progressionGrowthMultiplier = 1.5f / static_cast<float>(level);
    EXPECT_EQ(day.Tasks().GetMilestoneRewards(chest).currencyRewards[0].amount, 2) << "2.5";
}

TEST(DailyTasksTest, CallsBackWhoHasBegunTheRoad)
{
    Day day;
    std::vector<DateTime> calls;
    day.Events().TakeFor<ScheduleNotificationRequest>(
        day, [&](const ScheduleNotificationRequest& request) { calls.push_back(request.whenUtc); });
    day.Events().Raise(ScheduleNotificationsEvent());
    EXPECT_TRUE(calls.empty()) << "nothing is done yet";
    for (const DailyTaskInfo& task : day.Tasks().GetTasks())
        day.Do(task, task.row->trackValue);
    day.Events().Raise(ScheduleNotificationsEvent());
    ASSERT_EQ(calls.size(), 1u);
    EXPECT_LT(calls[0], day.Record().dailyTasksData.currentTasksFinishDate);
}
