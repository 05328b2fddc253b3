#include "game/playerdata/record/TasksData.hpp"

void PlayerTasksData::CompleteJourneyMission()
{
    completedJourneyMissions.push_back(currentJourneyMissionId.value_or(""));
    currentJourneyMissionId = "";
    currentTaskProgressData.reset();
}

void TaskProgressData::Describe(Fields<TaskProgressData>& fields)
{
    fields.Add<&TaskProgressData::id>("Id");
    fields.Add<&TaskProgressData::progress>("Progress");
    fields.Add<&TaskProgressData::isClaimed>("IsClaimed");
}

void PlayerTasksData::Describe(Fields<PlayerTasksData>& fields)
{
    using P = PlayerTasksData;
    fields.Add<&P::currentJourneyMissionId>("CurrentJourneyMissionId");
    fields.Add<&P::highestCompletedJourneyMissionIndex>("HighestCompletedJourneyMissionIndex");
    fields.Add<&P::completedJourneyMissions>("CompletedJourneyMissions");
    fields.Add<&P::journeyTaskProgressDataDictionary>("JourneyTaskProgressDataDictionary");
    fields.Add<&P::currentTaskProgressData>("CurrentTaskProgressData");
    fields.Add<&P::interruptedJourneyMissions>("InterruptedJourneyMissions");
    fields.Add<&P::taskProgressDataList>("TaskProgressDataList");
}

void HintTutorialData::Describe(Fields<HintTutorialData>& fields)
{
    fields.Add<&HintTutorialData::currentHintTutorialStep>("CurrentHintTutorialStep");
    fields.Add<&HintTutorialData::deliveredCattleCount>("DeliveredCattleCount");
}

void DailyTaskRewardRoadProgressData::Describe(Fields<DailyTaskRewardRoadProgressData>& fields)
{
    using D = DailyTaskRewardRoadProgressData;
    fields.Add<&D::id>("Id");
    fields.Add<&D::progress>("Progress");
    fields.Add<&D::claimedRewardRoadMilestoneIds>("ClaimedRewardRoadMilestoneIds");
}

void DailyTasksData::Describe(Fields<DailyTasksData>& fields)
{
    fields.Add<&DailyTasksData::currentTasksFinishDate>("CurrentTasksFinishDate");
    fields.Add<&DailyTasksData::areCurrentTasksDiscovered>("AreCurrentTasksDiscovered");
    fields.Add<&DailyTasksData::dailyTaskProgressDataList>("DailyTaskProgressDataList");
    fields.Add<&DailyTasksData::currentRewardRoadProgressData>("CurrentRewardRoadProgressData");
}
