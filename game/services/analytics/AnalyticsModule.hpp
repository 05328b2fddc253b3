// The one way of the game's events to those who count them. Each gets the player's properties from all trackers. Until
// it is known where the player came from, they wait, and then leave in their order, one a frame.
#pragma once

#include "engine/platform/phone/IAnalyticsProvider.hpp"
#include "engine/platform/phone/IAudienceProvider.hpp"
#include "game/services/analytics/AnalyticsModuleTracker.hpp"
#include "game/services/analytics/AttributionAdapter.hpp"
#include "game/services/analytics/EventQueue.hpp"
#include "game/services/analytics/InstallParameters.hpp"

class UserConsentModule;

class AnalyticsModule : public Owner
{
public:
    void Construct();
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
    void Upload();

    const AnalyticsModuleSettings* _settings = nullptr;
    Needed<SettingsAssets> _assets;
    Needed<TrackerList> _trackers;
    Needed<AnalyticsModuleTracker> _sessions;
    Needed<AttributionAdapter> _attribution;
    Needed<EventQueue> _queue;
    Needed<IAnalyticsProvider> _provider;
    Needed<IAudienceProvider> _audience;
    Needed<const UserConsentModule> _consent;
    Needed<Preferences> _preferences;
    Needed<EventManager> _events;
    Needed<DelayedCalls> _calls;
    Needed<const Clocks> _clocks;

    InstallParameters _parameters;
    std::vector<TrackedEvent> _beforeSession;
    TrackedEvent _outgoing; // used again for each event
    EventData _user;
    bool _hasWaitedEnough = false;
    bool _isInitialized = false;
    bool _isPaused = false;
};
