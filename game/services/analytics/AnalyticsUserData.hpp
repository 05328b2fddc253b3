// Since when and how often this device plays: it goes out with every event of the statistics.
#pragma once

#include "engine/base/DateTime.hpp"
#include "engine/platform/phone/EventData.hpp"

// Ticks of a moment in UTC, marked as such, as saved records hold them; 0 for never.
struct PackedDate
{
    std::int64_t value = 0;

    static PackedDate From(const DateTime& utc) { return {utc.GetTicks() | UtcMark}; }
    DateTime Get() const { return DateTime::FromTicks(value & ~UtcMark, DateTimeKind::Utc); }

private:
    static constexpr std::int64_t UtcMark = std::int64_t(1) << 62;
};

struct AnalyticsUserData
{
    static constexpr const char* Key = "AnalyticsModule_User_Data";

    std::string playerPrefsKey = Key;
    std::string appName;
    std::string deviceId;
    std::string deviceType; // "tab" or "phone"
    std::string idfa_gaid;  // what adverts know the device by
    std::int64_t cohortDateTime = 0;
    std::string cohortDay;
    int cohortDayNumber = 0;
    int cohortYearNumber = 0;
    int cohortWeekday = 0; // Monday is 1
    int cohortWeekNumber = 0;
    std::string startVersion;
    std::string appVersion;
    int sessionCount = 0;
    int sessionDuringDayCount = 0;
    int daysAfterInstall = 0;
    int activeDaysAfterInstall = 0;
    int timeSpentInGame = 0; // seconds
    std::string installParamChanged;
    bool isNewUser = true;
    std::int64_t lastSessionDateTime = 0;
    std::int64_t pauseSessionDateTime = 0;
    bool hasOpenSession = false;
    std::int64_t lastSeen = 0;
    bool hasPausedTime = false;

    // The cohort of a device that begins now.
    void Begin(const DateTime& utc);
    bool IsValid() const;
    void Populate(EventData& properties) const;
    static void Describe(Fields<AnalyticsUserData>& fields);
};

// "2026-12-23"
std::string ToDayText(const DateTime& date);
