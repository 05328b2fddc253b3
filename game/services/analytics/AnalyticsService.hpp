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
    void Construct(AnalyticsModule& module, AnalyticsModuleTracker& sessions, AdvertisingIdentifier& identifier,
                   UserConsentModule& consent, CrashNotes& notes, DelayedCalls& calls);
    // The step of the start. The game does not wait for the campaign; events do.
    Promise<> Start();

private:
    Promise<> FindAdvertisingId();
    void OnConsentChanged() { FindAdvertisingId().IgnoreErrors(); }

    AnalyticsModule* _module = nullptr;
    AnalyticsModuleTracker* _sessions = nullptr;
    AdvertisingIdentifier* _identifier = nullptr;
    UserConsentModule* _consent = nullptr;
    CrashNotes* _notes = nullptr;
    DelayedCalls* _calls = nullptr;
};
