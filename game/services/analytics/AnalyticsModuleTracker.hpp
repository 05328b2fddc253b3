// Counts the player's sessions: from the start of the game, or the return after a long pause, to the moment he left.
// One that was killed is closed by the next start.
#pragma once

#include "engine/base/Clocks.hpp"
#include "game/services/analytics/AnalyticsModuleSettings.hpp"
#include "game/services/analytics/AnalyticsUserData.hpp"
#include "game/services/analytics/Tracker.hpp"

class IDevice;

class AnalyticsModuleTracker : public Tracker<AnalyticsUserData>
{
public:
    void Construct();

    int GetExecutionOrder() const override { return std::numeric_limits<int>::min(); }
    void OnBeforeTrackEvent(const std::string& eventName) override;

    void StartSession();
    void PauseSession();
    void ResumeSession();
    void EndSession() { EndSession(_clocks->GetUtc()); }
    // If the player has been away for so long that his session was over when he left.
    void EndAbandonedSession();
    // Once a frame. Keeps when the player was last seen, if he was.
    void UpdateTimeSpentInGame(float seconds);
    // The campaign that brought the player is known, or has changed.
    void OnInstallParametersReceived();
    void SetAdvertisingId(const std::string& id);

    bool HasOpenSession() const { return GetUserData().hasOpenSession; }
    int GetDaysAfterInstall() const { return GetUserData().daysAfterInstall; }

private:
    // When the open session ended, if it has: the latest sign of the player.
    DateTime FindLastSign() const;
    void EndSession(const DateTime& when);
    void CountSession(const DateTime& now);

    const AnalyticsModuleSettings* _settings = nullptr;
    Needed<Preferences> _preferences;
    Needed<EventManager> _events;
    Needed<TrackerList> _trackers;
    Needed<SettingsAssets> _assets;
    Needed<const IDevice> _device;
    Needed<const Clocks> _clocks;
    std::string _version;
    float _secondsOfSession = 0;
    int _secondsBefore = 0;
    bool _wasSeen = false; // since the record was saved
};
