#include "game/services/analytics/AnalyticsService.hpp"

#include "engine/platform/CrashNotes.hpp"
#include "game/services/analytics/AnalyticsModule.hpp"
#include "game/services/consent/AdvertisingIdentifier.hpp"

// A phone that does not say its id delays nothing but the id.
Promise<> AnalyticsService::Start()
{
    constexpr double SecondsForId = 1;
    _notes->Set("AnalyticsModuleUserId", _sessions->GetUserData().deviceId);
    _consent->changed.AddListener<&AnalyticsService::OnConsentChanged>(this);
    const Promise<> isKnown;
    _calls->Within(Clock::Real, SecondsForId, FindAdvertisingId()).Finally(*this, [isKnown] { isKnown.Resolve(); });
    co_await isKnown;
    _module->Start();
}

Promise<> AnalyticsService::FindAdvertisingId()
{
    const Promise<> known;
    _identifier->Get()
        .Then(*this,
              [this, known](const std::string& id) {
                  _sessions->SetAdvertisingId(id);
                  known.Resolve();
              })
        .IgnoreErrors();
    return known;
}
