#include "game/meta/daily/DailyTasksService.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Random.hpp"
#include "engine/base/Rounding.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/config/settings/JourneySettings.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/Features.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/Notifications.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/TasksData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"

namespace
{
// An upper end of 0 is none.
template <class Row>
bool IsForLevel(const Row& row, int level)
{
    return level >= row.minXpLevel && (row.maxXpLevel <= 0 || level <= row.maxXpLevel);
}
} // namespace

void DailyTasksPopupPayload::Describe(Fields<DailyTasksPopupPayload>& fields)
{
    fields.Add<&DailyTasksPopupPayload::reason>("reason");
}

void DailyTasksService::Construct()
{
    _events->AddListener<&DailyTasksService::OnFeatureUnlocked>(this);
}

void DailyTasksService::Initialize()
{
    _isInitialized = true;
    _events->AddListener<&DailyTasksService::OnGameAction>(this);
    _events->AddListener<&DailyTasksService::OnScheduleNotifications>(this);
    _timer.countdownCompleted.AddListener<&DailyTasksService::Refresh>(this);
    for (const DailyTaskRow& task : _config->dailyTasks)
        if (!_config->gameActions.Find(task.gameAction))
            Log::Warning("The daily task {} is never given: there is no game action \"{}\".", task.id, task.gameAction);
    if (_config->rewardRoadMilestones.empty())
        Log::Warning("The balance has no reward road. Daily tasks lead to no chest.");
    if (IsUnlocked())
        Begin();
}

bool DailyTasksService::IsUnlocked() const
{
    return _features->IsUnlocked(Feature::DailyTasks);
}

// What opens it while the game starts, Initialize will see.
void DailyTasksService::OnFeatureUnlocked(const FeatureUnlockedEvent& event)
{
    if (event.feature != Feature::DailyTasks || !_isInitialized)
        return;
    _isJustUnlocked = true;
    Begin();
}

// --- the day

void DailyTasksService::Begin()
{
    if (_record->currentTasksFinishDate <= _calendar->GetCurrentDateTimeUtc())
        MakeNew();
    else
        RestoreTasks();
    EndAtMidnight();
}

// Tasks of a calendar that was ahead are for today, too. Whoever has flown west keeps his until the day ends there.
void DailyTasksService::EndAtMidnight()
{
    DateTime& end = _record->currentTasksFinishDate;
    if (end > _calendar->GetCurrentDateTimeUtc())
        end = GetNextMidnight();
    _timer.Init(DateTime(end));
}

void DailyTasksService::OnApplication(ApplicationNotice notice)
{
    if (notice == ApplicationNotice::Resume && _timer.IsRunning())
        EndAtMidnight();
}

DateTime DailyTasksService::GetNextMidnight() const
{
    return _clocks->ToUtc(_calendar->GetLastTimeToday());
}

void DailyTasksService::Refresh()
{
    MakeNew();
    EndAtMidnight();
}

void DailyTasksService::MakeNew()
{
    *_record = DailyTasksData();
    _record->currentTasksFinishDate = GetNextMidnight();
    AssignRoad();
    AssignTasks(_config->journeySettings.dailyTaskCount);
    _events->Raise(NewDailyTasksReadyEvent());
}

// The balance may have changed since they were given. Others take the place of what it no longer knows.
void DailyTasksService::RestoreTasks()
{
    auto& tasks = _record->dailyTaskProgressDataList;
    std::erase_if(tasks, [this](const TaskProgressData& task) { return !_config->dailyTasks.Find(task.id); });
    AssignTasks(_config->journeySettings.dailyTaskCount - static_cast<int>(tasks.size()));
    if (FindRoad().empty())
        AssignRoad();
}

bool DailyTasksService::Fits(const DailyTaskRow& task) const
{
    return IsForLevel(task, _experience->GetLevel()) && _config->gameActions.Find(task.gameAction) &&
           std::ranges::find(_record->dailyTaskProgressDataList, task.id, &TaskProgressData::id) ==
               _record->dailyTaskProgressDataList.end();
}

// Hard ones first, up to their number. A day may have fewer if not enough fit the hero.
void DailyTasksService::AssignTasks(int count)
{
    std::vector<const DailyTaskRow*> rows;
    for (const DailyTaskRow& row : _config->dailyTasks)
        if (Fits(row))
            rows.push_back(&row);
    _random->Shuffle(rows);
    std::ranges::stable_partition(rows, [](const DailyTaskRow* row) { return row->isHard; });

    auto& tasks = _record->dailyTaskProgressDataList;
    int hard = static_cast<int>(std::ranges::count_if(tasks, [this](const TaskProgressData& task) {
        const DailyTaskRow* const row = _config->dailyTasks.Find(task.id);
        return row && row->isHard;
    }));
    for (const DailyTaskRow* const row : rows)
        if (count > 0 && (!row->isHard || hard < _config->journeySettings.hardTaskAmount))
        {
            tasks.push_back({row->id});
            hard += row->isHard;
            --count;
        }
}

void DailyTasksService::AssignRoad()
{
    std::vector<const RewardRoadMilestoneRow*> all, fitting;
    for (const RewardRoadMilestoneRow& row : _config->rewardRoadMilestones)
    {
        all.push_back(&row);
        if (IsForLevel(row, _experience->GetLevel()))
            fitting.push_back(&row);
    }
    _record->currentRewardRoadProgressData.reset();
    if (const auto* const chosen = _random->Pick(fitting.empty() ? all : fitting))
        _record->currentRewardRoadProgressData = DailyTaskRewardRoadProgressData{(*chosen)->rewardRoadId, 0, {}};
}

// --- progress

void DailyTasksService::OnGameAction(const GameActionTriggeredEvent& event)
{
    const bool isWhatOpenedIt = event.gameActionId == _config->featureSettings.unlockDailyTasksTrigger;
    if ((std::exchange(_isJustUnlocked, false) && isWhatOpenedIt) || !IsUnlocked())
        return;
    for (TaskProgressData& task : _record->dailyTaskProgressDataList)
        if (const DailyTaskRow* const row = _config->dailyTasks.Find(task.id);
            row && row->gameAction == event.gameActionId)
            AddProgress(task, event.delta);
}

void DailyTasksService::AddProgress(TaskProgressData& task, int amount)
{
    const DailyTaskRow& row = *_config->dailyTasks.Find(task.id);
    if (task.progress >= row.trackValue || task.isClaimed || amount <= 0)
        return;
    task.progress = SaturateToInt(std::int64_t(task.progress) + amount);
    if (task.progress >= row.trackValue)
        _events->Raise(DailyTaskCompletedEvent{row});
}

std::vector<DailyTaskInfo> DailyTasksService::GetTasks() const
{
    int weight = 0;
    std::vector<DailyTaskInfo> tasks;
    for (const TaskProgressData& task : _record->dailyTaskProgressDataList)
        if (const DailyTaskRow* const row = _config->dailyTasks.Find(task.id))
        {
            tasks.push_back({row, task.progress, task.isClaimed, 0});
            weight += row->difficultyWeight;
        }
    // All together fill the road.
    for (DailyTaskInfo& task : tasks)
        if (weight > 0)
            task.points = static_cast<int>(std::ceil(static_cast<float>(GetRoadLength()) / static_cast<float>(weight) *
                                                     static_cast<float>(task.row->difficultyWeight)));
    std::ranges::stable_sort(tasks, {}, [](const DailyTaskInfo& task) {
        return std::tuple(!task.IsReadyToClaim(), task.isClaimed, task.row->difficultyWeight);
    });
    return tasks;
}

bool DailyTasksService::IsAnyTaskReadyToClaim() const
{
    return std::ranges::any_of(GetTasks(), &DailyTaskInfo::IsReadyToClaim);
}

bool DailyTasksService::AreCurrentTasksNewForThePlayer() const
{
    return IsUnlocked() && !_record->areCurrentTasksDiscovered;
}

void DailyTasksService::SetCurrentTasksAsDiscovered()
{
    _record->areCurrentTasksDiscovered = true;
}

bool DailyTasksService::ClaimTask(std::string_view taskId)
{
    for (const DailyTaskInfo& task : GetTasks())
        if (task.row->id == taskId && task.IsReadyToClaim())
        {
            std::ranges::find(_record->dailyTaskProgressDataList, taskId, &TaskProgressData::id)->isClaimed = true;
            AddRoadPoints(task.points);
            return true;
        }
    return false;
}

// --- the road

RowList<RewardRoadMilestoneRow> DailyTasksService::FindRoad() const
{
    const auto& progress = _record->currentRewardRoadProgressData;
    return progress ? _config->GetRewardRoad(progress->id) : RowList<RewardRoadMilestoneRow>();
}

int DailyTasksService::GetRoadLength() const
{
    const auto road = FindRoad();
    return road.empty() ? 0 : road.back()->progressPoint;
}

std::vector<RoadMilestoneInfo> DailyTasksService::GetMilestones() const
{
    std::vector<RoadMilestoneInfo> milestones;
    for (const RewardRoadMilestoneRow* const row : FindRoad())
    {
        const DailyTaskRewardRoadProgressData& road = *_record->currentRewardRoadProgressData;
        milestones.push_back(
            {row, road.progress >= row->progressPoint, Contains(road.claimedRewardRoadMilestoneIds, row->id)});
    }
    return milestones;
}

int DailyTasksService::GetCurrentRewardRoadProgress() const
{
    const auto& road = _record->currentRewardRoadProgressData;
    return road ? road->progress : 0;
}

bool DailyTasksService::IsAnyRoadRewardReadyToClaim() const
{
    return std::ranges::any_of(GetMilestones(), &RoadMilestoneInfo::IsReadyToClaim);
}

// A road that has been gone to its end takes no more.
void DailyTasksService::AddRoadPoints(int points)
{
    if (auto& road = _record->currentRewardRoadProgressData; road && road->progress < GetRoadLength())
        road->progress = SaturateToInt(std::int64_t(road->progress) + points);
}

RewardCollection DailyTasksService::GetMilestoneRewards(const RewardRoadMilestoneRow& milestone) const
{
    RewardCollection goods;
    if (milestone.rewardCurrencyAmount.IsValid())
        goods.currencyRewards.push_back(milestone.GetMoney(_experience->GetLevel()));
    if (milestone.rewardItemAmount.IsValid())
        goods.itemRewards.push_back(milestone.rewardItemAmount);
    if (milestone.rewardAbstractAmount.IsValid())
        goods.abstractRewards.push_back(milestone.rewardAbstractAmount);
    return goods;
}

std::optional<RewardCollection> DailyTasksService::ClaimMilestone(std::string_view milestoneId)
{
    const auto milestones = GetMilestones();
    const auto chest = std::ranges::find_if(
        milestones, [milestoneId](const RoadMilestoneInfo& each) { return each.row->id == milestoneId; });
    if (chest == milestones.end() || !chest->IsReadyToClaim())
        return std::nullopt;
    const RewardCollection goods = GetMilestoneRewards(*chest->row);
    _events->Together([&] {
        _record->currentRewardRoadProgressData->claimedRewardRoadMilestoneIds.push_back(chest->row->id);
        _rewards->Give(goods, {RewardChangeReason::DailyRewardChest, chest->row->id});
        _events->Raise(DailyTasksMilestoneClaimed{static_cast<int>(chest - milestones.begin())});
    });
    return goods;
}

void DailyTasksService::IncreaseAllTasksProgress()
{
    for (TaskProgressData& task : _record->dailyTaskProgressDataList)
        if (_config->dailyTasks.Find(task.id))
            AddProgress(task, 1);
}

// --- a word to who has begun the road and left

void DailyTasksService::OnScheduleNotifications(const ScheduleNotificationsEvent&)
{
    const JourneySettings& settings = _config->journeySettings;
    const auto done = std::ranges::count_if(GetTasks(), &DailyTaskInfo::IsComplete);
    if (!IsUnlocked() || GetCurrentRewardRoadProgress() >= GetRoadLength() ||
        done < settings.dailyTaskNotificationTasksCompleted)
        return;
    const DateTime when =
        _record->currentTasksFinishDate - TimeSpan::FromHours(settings.dailyTaskNotificationHoursBeforeRefresh);
    if (_calendar->GetCurrentDateTimeUtc() < when)
        _events->Ask(ScheduleNotificationRequest{std::string(_texts->Get(settings.dailyTaskNotificationTitle)),
                                                 std::string(_texts->Get(settings.dailyTaskNotificationBody)), when});
}
