#include "game/services/ServicesBinding.hpp"

#include "engine/base/Scope.hpp"
#include "engine/platform/CrashNotes.hpp"
#include "engine/platform/DataFolder.hpp"
#include "engine/platform/Device.hpp"
#include "game/services/analytics/AnalyticsModule.hpp"
#include "game/services/analytics/AnalyticsService.hpp"
#include "game/services/consent/UserConsentTracker.hpp"

void BindPhoneInboxes(Scope& scope)
{
    scope.Bind<AttributionInbox>();
}

void BindConsentAndAnalytics(Scope& scope)
{
    scope.Bind<TrackerList>();
    scope.Bind<UserConsentModule>();
    scope.Bind<AdvertisingIdentifier>();
    scope.Bind<UserConsentTracker>();
    scope.Bind<AnalyticsModuleTracker>();
    scope.Bind<AttributionAdapter>();
    scope.Add(std::make_shared<EventQueue>(scope.Get<DataFolder>() / "events-to-send.json"));
    scope.Bind<AnalyticsModule>();
    scope.Bind<AnalyticsService>();
}

void AddServiceSettings(ClassRegistry& classes)
{
    classes.Add<AnalyticsModuleSettings, SettingsAsset>("AnalyticsModuleSettings");
}
