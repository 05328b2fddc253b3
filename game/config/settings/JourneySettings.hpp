// The pace of missions and daily tasks.
#pragma once

#include <string>

template <class Record>
class Fields;

struct JourneySettings
{
    float delayBeforeAutoClaimingMission = 0;  // game time
    float delayBeforeAssigningNextMission = 0; // game time
    int dailyTaskCount = 0;
    int hardTaskAmount = 0; // how many of them are hard
    int dailyTaskNotificationTasksCompleted = 0;
    int dailyTaskNotificationHoursBeforeRefresh = 0;
    std::string dailyTaskNotificationTitle;
    std::string dailyTaskNotificationBody;

    static void Describe(Fields<JourneySettings>& fields);
};
