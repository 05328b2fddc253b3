// Starts the statistics with the game, and keeps them in step with what the player allows.
#pragma once

#include "engine/base/DelayedCalls.hpp"

class AdvertisingIdentifier;
class AnalyticsModule;
class AnalyticsModuleTracker;
class CrashNotes;
class UserConsentModule;

class AnalyticsService : public Owner
{
public:
    // The step of the start. The game does not wait for the campaign; events do.
    Promise<> Start();

private:
    Promise<> FindAdvertisingId();
    void OnConsentChanged() { FindAdvertisingId().IgnoreErrors(); }

    Needed<AnalyticsModule> _module;
    Needed<AnalyticsModuleTracker> _sessions;
    Needed<AdvertisingIdentifier> _identifier;
    Needed<UserConsentModule> _consent;
    Needed<CrashNotes> _notes;
    Needed<DelayedCalls> _calls;
};
