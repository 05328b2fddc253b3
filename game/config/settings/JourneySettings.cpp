#include "game/config/settings/JourneySettings.hpp"

#include "engine/base/Fields.hpp"

void JourneySettings::Describe(Fields<JourneySettings>& fields)
{
    fields.Add<&JourneySettings::delayBeforeAutoClaimingMission>("delayBeforeAutoClaimingMission");
    fields.Add<&JourneySettings::delayBeforeAssigningNextMission>("delayBeforeAssigningNextMission");
    fields.Add<&JourneySettings::dailyTaskCount>("dailyTaskCount");
    fields.Add<&JourneySettings::hardTaskAmount>("hardTaskAmount");
    fields.Add<&JourneySettings::dailyTaskNotificationTasksCompleted>("dailyTaskNotificationTasksCompleted");
    fields.Add<&JourneySettings::dailyTaskNotificationHoursBeforeRefresh>("dailyTaskNotificationHoursBeforeRefresh");
    fields.Add<&JourneySettings::dailyTaskNotificationTitle>("dailyTaskNotificationTitle");
    fields.Add<&JourneySettings::dailyTaskNotificationBody>("dailyTaskNotificationBody");
}
