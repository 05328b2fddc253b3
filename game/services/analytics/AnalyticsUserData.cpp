#include "game/services/analytics/AnalyticsUserData.hpp"

#include "engine/base/Text.hpp"

namespace
{
constexpr const char* ModuleVersion = "2.7.7";
constexpr int DaysPerWeek = 7;

int GetDayOfYear(const DateTime& date)
{
    const TimeSpan passed = date.GetDate() - DateTime::From(date.GetParts().year, 1, 1);
    return static_cast<int>(passed.GetSeconds() / 86400) + 1;
}

// The first day of the calendar was a Monday.
int GetWeekday(const DateTime& date)
{
    const std::int64_t days = date.GetTicks() / (86400 * TimeSpan::TicksPerSecond);
    return static_cast<int>(days % DaysPerWeek) + 1;
}

// The week with the first of January is the first, and a new one begins each Monday.
int GetWeekOfYear(const DateTime& date)
{
    const int before = GetWeekday(DateTime::From(date.GetParts().year, 1, 1)) - 1;
    return (GetDayOfYear(date) - 1 + before) / DaysPerWeek + 1;
}
} // namespace

std::string ToDayText(const DateTime& date)
{
    constexpr std::size_t DaySize = 10;
    return date.GetDate().ToText().substr(0, DaySize);
}

void AnalyticsUserData::Begin(const DateTime& utc)
{
    cohortDateTime = lastSessionDateTime = PackedDate::From(utc).value;
    cohortDay = ToDayText(utc);
    cohortDayNumber = GetDayOfYear(utc);
    cohortYearNumber = utc.GetParts().year;
    cohortWeekday = GetWeekday(utc);
    cohortWeekNumber = GetWeekOfYear(utc);
}

bool AnalyticsUserData::IsValid() const
{
    for (const std::string* text : {&appName, &deviceId, &cohortDay, &startVersion, &appVersion, &deviceType})
        if (Text::Trim(*text).empty())
            return false;
    return cohortDayNumber > 0 && cohortYearNumber > 0 && sessionCount >= 0 && timeSpentInGame >= 0;
}

void AnalyticsUserData::Populate(EventData& properties) const
{
    properties["app"] = appName;
    properties["uuid"] = deviceId;
    properties["idfa_gaid"] = idfa_gaid;
    properties["cohort_day"] = cohortDay;
    properties["cohort_day_number"] = std::int64_t(cohortDayNumber);
    properties["cohort_year_number"] = std::int64_t(cohortYearNumber);
    properties["cohort_weekday"] = std::int64_t(cohortWeekday);
    properties["cohort_week_number"] = std::int64_t(cohortWeekNumber);
    properties["start_version"] = startVersion;
    properties["device_type"] = deviceType;
    properties["app_version"] = appVersion;
    properties["session"] = std::int64_t(sessionCount);
    properties["days_after_install"] = std::int64_t(daysAfterInstall);
    properties["active_days_after_install"] = std::int64_t(activeDaysAfterInstall);
    properties["time_spent_in_game"] = std::int64_t(timeSpentInGame);
    properties["install_parameters_updated"] = installParamChanged;
    properties["analytics_module_version"] = std::string(ModuleVersion);
}

void AnalyticsUserData::Describe(Fields<AnalyticsUserData>& fields)
{
    using Self = AnalyticsUserData;
    fields.Add<&Self::playerPrefsKey>("playerPrefsKey");
    fields.Add<&Self::appName>("appName");
    fields.Add<&Self::deviceId>("deviceId");
    fields.Add<&Self::deviceType>("deviceType");
    fields.Add<&Self::idfa_gaid>("idfa_gaid");
    fields.Add<&Self::cohortDateTime>("cohortDateTime");
    fields.Add<&Self::cohortDay>("cohortDay");
    fields.Add<&Self::cohortDayNumber>("cohortDayNumber");
    fields.Add<&Self::cohortYearNumber>("cohortYearNumber");
    fields.Add<&Self::cohortWeekday>("cohortWeekday");
    fields.Add<&Self::cohortWeekNumber>("cohortWeekNumber");
    fields.Add<&Self::startVersion>("startVersion");
    fields.Add<&Self::appVersion>("appVersion");
    fields.Add<&Self::sessionCount>("sessionCount");
    fields.Add<&Self::sessionDuringDayCount>("sessionDuringDayCount");
    fields.Add<&Self::daysAfterInstall>("daysAfterInstall");
    fields.Add<&Self::activeDaysAfterInstall>("activeDaysAfterInstall");
    fields.Add<&Self::timeSpentInGame>("timeSpentInGame");
    fields.Add<&Self::installParamChanged>("installParamChanged");
    fields.Add<&Self::isNewUser>("isNewUser");
    fields.Add<&Self::lastSessionDateTime>("lastSessionDateTime");
    fields.Add<&Self::pauseSessionDateTime>("pauseSessionDateTime");
    fields.Add<&Self::hasOpenSession>("hasOpenSession");
    fields.Add<&Self::lastSeen>("lastSeen");
    fields.Add<&Self::hasPausedTime>("hasPausedTime");
}
