// The one way of the game's events to those who count them. Each gets the player's properties from all trackers. Until
// it is known where the player came from, they wait, and then leave in their order, one a frame.
#pragma once

#include "engine/platform/phone/IAnalyticsProvider.hpp"
#include "game/services/analytics/AnalyticsModuleTracker.hpp"
#include "game/services/analytics/AttributionAdapter.hpp"
#include "game/services/analytics/EventQueue.hpp"
#include "game/services/analytics/InstallParameters.hpp"

class AnalyticsModule : public Owner
{
public:
    void Construct(TrackerList& trackers, AnalyticsModuleTracker& sessions, AttributionAdapter& attribution,
                   EventQueue& queue, IAnalyticsProvider& provider, Preferences& preferences, EventManager& events,
                   DelayedCalls& calls, const Clocks& clocks, SettingsAssets& settings);
    // Events before this are lost.
    void Start();
    void Tick();
    void OnApplication(ApplicationNotice notice);

    bool IsInitialized() const { return _isInitialized; }
    // All properties of the player, as the next event would carry them. Good until the next call.
    const EventData& GetAllUserData();

private:
    void OnTracked(const TrackedEvent& event);
    void OnRevenue(const TrackedRevenueEvent& event);
    void OnAdRevenue(const TrackedAdRevenueEvent& event);
    void OnAttributionChanged(const Attribution& attribution);
    void Track(const TrackedEvent& event);
    void Send(const TrackedEvent& event, EventData& user);
    bool MaySend() const { return _parameters.haveBeenReceived || _hasWaitedEnough; }
    bool IsInterrupted();
    void OnPause(bool isPaused);

    const AnalyticsModuleSettings* _settings = nullptr;
    TrackerList* _trackers = nullptr;
    AnalyticsModuleTracker* _sessions = nullptr;
    AttributionAdapter* _attribution = nullptr;
    EventQueue* _queue = nullptr;
    IAnalyticsProvider* _provider = nullptr;
    Preferences* _preferences = nullptr;
    EventManager* _events = nullptr;
    DelayedCalls* _calls = nullptr;
    const Clocks* _clocks = nullptr;

    InstallParameters _parameters;
    std::vector<TrackedEvent> _beforeSession;
    TrackedEvent _outgoing; // used again for each event
    EventData _user;
    bool _hasWaitedEnough = false;
    bool _isInitialized = false;
    bool _isPaused = false;
};
