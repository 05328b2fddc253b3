/*
 * Ties the settings for missions, daily tasks and their notification to their names. Numbers may
 * not be negative, and the two task counts stop at 100.
 */
#include "game/config/settings/JourneySettings.hpp"

#include "engine/base/Fields.hpp"

void JourneySettings::Describe(Fields<JourneySettings>& fields)
{
    fields.Add<&JourneySettings::delayBeforeAutoClaimingMission>("delayBeforeAutoClaimingMission", AtLeast(0));
    fields.Add<&JourneySettings::delayBeforeAssigningNextMission>("delayBeforeAssigningNextMission", AtLeast(0));
    fields.Add<&JourneySettings::dailyTaskCount>("dailyTaskCount", AtLeast(0), AtMost(100));
    // Part of dailyTaskCount, not on top of it: 5 tasks with 2 hard ones leave 3 others. Each
    // limit looks at one number alone, so keep this no larger than the count.
    fields.Add<&JourneySettings::hardTaskAmount>("hardTaskAmount", AtLeast(0), AtMost(100));
    fields.Add<&JourneySettings::dailyTaskNotificationTasksCompleted>("dailyTaskNotificationTasksCompleted",
                                                                      AtLeast(0));
    fields.Add<&JourneySettings::dailyTaskNotificationHoursBeforeRefresh>("dailyTaskNotificationHoursBeforeRefresh",
                                                                          AtLeast(0));
    fields.Add<&JourneySettings::dailyTaskNotificationTitle>("dailyTaskNotificationTitle");
    fields.Add<&JourneySettings::dailyTaskNotificationBody>("dailyTaskNotificationBody");
}
