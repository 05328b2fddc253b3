#include "game/services/analytics/AnalyticsModuleTracker.hpp"

#include "engine/platform/Device.hpp"
#include "engine/platform/Guid.hpp"

namespace
{
constexpr float TabletInches = 7;
constexpr double SecondsPerDay = 86400;
} // namespace

void AnalyticsModuleTracker::Construct()
{
    _settings = &_assets->Get<AnalyticsModuleSettings>();
    _version = _device->GetProduct().version;
    Setup(*_preferences, *_events, *_trackers, [&](AnalyticsUserData& data) {
        data.appName = _device->GetProduct().name;
        data.startVersion = data.appVersion = _version;
        data.deviceId = NewGuid(); // the device's own id logs it in, so it stays here
        data.deviceType = _device->GetScreenInches() > TabletInches ? "tab" : "phone";
        data.Begin(_clocks->GetUtc());
    });
}

void AnalyticsModuleTracker::OnBeforeTrackEvent(const std::string&)
{
    Data().lastSeen = PackedDate::From(_clocks->GetUtc()).value;
    _wasSeen = true;
}

DateTime AnalyticsModuleTracker::FindLastSign() const
{
    const AnalyticsUserData& data = GetUserData();
    const bool wasPaused = data.hasPausedTime && data.pauseSessionDateTime >= data.lastSessionDateTime;
    return PackedDate{std::max(wasPaused ? data.pauseSessionDateTime : data.lastSeen, data.lastSessionDateTime)}.Get();
}

void AnalyticsModuleTracker::StartSession()
{
    if (HasOpenSession())
        EndSession(FindLastSign());
    const DateTime now = _clocks->GetUtc();
    CountSession(now);
    if (std::exchange(Data().isNewUser, false))
        TrackEvent("LAUNCH_FIRST_TIME", {});
    TrackEvent("LAUNCH_SESSION_STARTED", {{"session_during_day", std::int64_t(GetUserData().sessionDuringDayCount)}});
    Save();
}

void AnalyticsModuleTracker::CountSession(const DateTime& now)
{
    AnalyticsUserData& data = Data();
    data.hasOpenSession = true;
    _secondsBefore = data.timeSpentInGame;
    _secondsOfSession = 0;
    ++data.sessionCount;
    const bool isNewDay = PackedDate{data.lastSessionDateTime}.Get().GetDate() != now.GetDate();
    data.activeDaysAfterInstall += isNewDay;
    data.sessionDuringDayCount = isNewDay ? 1 : data.sessionDuringDayCount + 1;
    const double seconds = (now - PackedDate{data.cohortDateTime}.Get()).GetSeconds();
    data.daysAfterInstall = data.cohortDateTime > 0 ? static_cast<int>(seconds / SecondsPerDay) : 0;
    data.lastSessionDateTime = PackedDate::From(now).value;
    data.appVersion = _version;
}

// Told while the session still counts as open.
void AnalyticsModuleTracker::EndSession(const DateTime& when)
{
    // The phone's clock may have been set back meanwhile.
    const double seconds = std::max((when - PackedDate{GetUserData().lastSessionDateTime}.Get()).GetSeconds(), 0.0);
    TrackEvent("LAUNCH_SESSION_COMPLETED",
               {{"session_time", seconds}, {"session_during_day", std::int64_t(GetUserData().sessionDuringDayCount)}});
    Data().hasOpenSession = false;
    Save();
}

void AnalyticsModuleTracker::PauseSession()
{
    Data().pauseSessionDateTime = PackedDate::From(_clocks->GetUtc()).value;
    Data().hasPausedTime = true;
    Save();
}

void AnalyticsModuleTracker::EndAbandonedSession()
{
    const DateTime left = FindLastSign();
    if (HasOpenSession() && (_clocks->GetUtc() - left).GetSeconds() > _settings->maxSessionPauseTime)
        EndSession(left);
}

void AnalyticsModuleTracker::ResumeSession()
{
    EndAbandonedSession();
    if (!HasOpenSession())
        StartSession();
}

void AnalyticsModuleTracker::UpdateTimeSpentInGame(float seconds)
{
    _secondsOfSession += seconds;
    Data().timeSpentInGame = _secondsBefore + static_cast<int>(_secondsOfSession);
    if (std::exchange(_wasSeen, false))
        Save();
}

void AnalyticsModuleTracker::OnInstallParametersReceived()
{
    Data().installParamChanged = ToDayText(_clocks->GetUtc());
    Save();
    TrackEvent("INSTALL_PARAMETERS_RECEIVED", {});
    TrackEvent("INSTALL_PARAMETERS_RECEIVED", {}, ETrackingEndpoint::ADJUST);
}

void AnalyticsModuleTracker::SetAdvertisingId(const std::string& id)
{
    if (id == GetUserData().idfa_gaid)
        return;
    Data().idfa_gaid = id;
    Save();
}
