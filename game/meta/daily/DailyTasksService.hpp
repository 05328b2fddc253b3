// The tasks of the day and the road of chests that their points lead along. Both last until local midnight; then others
// take their place. Each task counts one game action.
#pragma once

#include "engine/base/Scope.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/contracts/Rewards.hpp"
#include "game/contracts/ids/PopupId.hpp"
#include "game/core/time/CountdownTimer.hpp"

class EventManager;
class IExperienceService;
class IFeatures;
class IRandom;
class Localization;
class RewardService;
struct DailyTasksData;
struct FeatureUnlockedEvent;
struct GameActionTriggeredEvent;
struct ScheduleNotificationsEvent;
struct TaskProgressData;

// A task reached its target.
struct DailyTaskCompletedEvent
{
    const DailyTaskRow& task;
};
// Others took the place of yesterday's.
struct NewDailyTasksReadyEvent
{
};
struct DailyTasksMilestoneClaimed
{
    int index; // of the chest, from 0
};
// A tester changed them.
struct DailyTasksCheatUsedEvent
{
};

DEFINE_ENUM(DailyTaskPopupOpenReason, Button);
struct DailyTasksPopupPayload
{
    static constexpr PopupId popupId = PopupId::DailyTasks;
    DailyTaskPopupOpenReason reason = DailyTaskPopupOpenReason::Button;

    static void Describe(Fields<DailyTasksPopupPayload>& fields);
};

struct DailyTaskInfo
{
    const DailyTaskRow* row;
    int progress;
    bool isClaimed;
    int points; // that it adds to the road

    bool IsComplete() const { return progress >= row->trackValue; }
    bool IsReadyToClaim() const { return IsComplete() && !isClaimed; }
};

struct RoadMilestoneInfo
{
    const RewardRoadMilestoneRow* row;
    bool isReached;
    bool isClaimed;

    bool IsReadyToClaim() const { return isReached && !isClaimed; }
};

class DailyTasksService : public Owner
{
public:
    void Construct();
    void Initialize();
    void OnApplication(ApplicationNotice notice);

    // Ready to claim first, claimed last, the harder ones after the easier.
    std::vector<DailyTaskInfo> GetTasks() const;
    // Along the road. Empty if the balance has no road.
    std::vector<RoadMilestoneInfo> GetMilestones() const;
    int GetCurrentRewardRoadProgress() const; // in points
    const IBindableProperty<double>& GetCountdownSeconds() const { return _timer.GetSeconds(); }

    bool IsAnyTaskReadyToClaim() const;
    bool IsAnyRoadRewardReadyToClaim() const;
    bool AreCurrentTasksNewForThePlayer() const;
    void SetCurrentTasksAsDiscovered();

    // Its points go on the road. False if it is not ready, or of another day.
    bool ClaimTask(std::string_view taskId);
    // What is in that chest for the hero as he is now.
    RewardCollection GetMilestoneRewards(const RewardRoadMilestoneRow& milestone) const;
    // Pays what is in it, once. Nothing, and nothing is paid, if it is not reached, empty, or of another day.
    std::optional<RewardCollection> ClaimMilestone(std::string_view milestoneId);

    // --- for testers
    void AddRoadPoints(int points);
    void IncreaseAllTasksProgress();
    // What midnight does.
    void Refresh();

private:
    bool IsUnlocked() const;
    void OnFeatureUnlocked(const FeatureUnlockedEvent& event);
    void OnGameAction(const GameActionTriggeredEvent& event);
    void OnScheduleNotifications(const ScheduleNotificationsEvent& event);

    void Begin();
    void EndAtMidnight();
    DateTime GetNextMidnight() const; // UTC
    void MakeNew();
    void RestoreTasks();
    void AssignTasks(int count);
    bool Fits(const DailyTaskRow& task) const;
    void AssignRoad();
    RowList<RewardRoadMilestoneRow> FindRoad() const;
    int GetRoadLength() const;
    void AddProgress(TaskProgressData& task, int amount);

    Needed<const Config> _config;
    Needed<DailyTasksData> _record;
    Needed<const IFeatures> _features;
    Needed<const IExperienceService> _experience;
    Needed<ITimeProviderService> _calendar;
    Needed<const Clocks> _clocks;
    Needed<RewardService> _rewards;
    Needed<IRandom> _random;
    Needed<const Localization> _texts;
    Needed<EventManager> _events;
    CountdownTimer _timer;
    bool _isInitialized = false;
    bool _isJustUnlocked = false; // what opened it counts for no task
};
