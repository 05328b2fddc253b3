// The journey, the tasks of the day and the first hints.
#pragma once

#include "engine/base/DateTime.hpp"
#include "engine/base/OrderedMap.hpp"
#include "game/contracts/ids/JourneyIds.hpp"

struct TaskProgressData
{
    std::string id;
    int progress = 0;
    bool isClaimed = false;

    bool operator==(const TaskProgressData&) const = default;
    static void Describe(Fields<TaskProgressData>& fields);
};

struct PlayerTasksData
{
    std::optional<std::string> currentJourneyMissionId; // nothing or empty between two missions
    int highestCompletedJourneyMissionIndex = 0;
    std::vector<std::string> completedJourneyMissions;                           // in the order they were
    OrderedMap<std::string, TaskProgressData> journeyTaskProgressDataDictionary; // also of tasks yet to come
    std::optional<TaskProgressData> currentTaskProgressData;
    // By mission: begun, but another came between, because the balance did not have them at a start.
    OrderedMap<std::string, TaskProgressData> interruptedJourneyMissions;

    std::vector<TaskProgressData> taskProgressDataList; // of older versions

    void CompleteJourneyMission();

    static void Describe(Fields<PlayerTasksData>& fields);
};

struct HintTutorialData
{
    HintTutorialStep currentHintTutorialStep = HintTutorialStep::CatchFirstCattle;
    int deliveredCattleCount = 0;

    static void Describe(Fields<HintTutorialData>& fields);
};

struct DailyTaskRewardRoadProgressData
{
    std::string id;
    int progress = 0;
    std::vector<std::string> claimedRewardRoadMilestoneIds;

    static void Describe(Fields<DailyTaskRewardRoadProgressData>& fields);
};

struct DailyTasksData
{
    DateTime currentTasksFinishDate; // UTC
    bool areCurrentTasksDiscovered = false;
    std::vector<TaskProgressData> dailyTaskProgressDataList;
    std::optional<DailyTaskRewardRoadProgressData> currentRewardRoadProgressData;

    static void Describe(Fields<DailyTasksData>& fields);
};
