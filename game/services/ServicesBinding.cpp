#include "game/services/ServicesBinding.hpp"

#include "engine/base/Scope.hpp"
#include "engine/platform/DataFolder.hpp"
#include "game/services/analytics/AnalyticsModule.hpp"
#include "game/services/analytics/AnalyticsService.hpp"
#include "game/services/consent/UserConsentTracker.hpp"
#include "game/services/rateme/FeedbackSender.hpp"
#include "game/services/rateme/RateMe.hpp"
#include "game/services/rateme/RateMeService.hpp"
#include "game/services/rateme/RateMeSettings.hpp"
#include "game/services/rateme/RateMeTracker.hpp"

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
    scope.Make<EventQueue>(scope.Get<DataFolder>() / "events-to-send.json");
    scope.Bind<AnalyticsModule>();
    scope.Bind<AnalyticsService>();
}

void BindRateMe(Scope& scope)
{
    scope.Bind<EventDatabases>();
    scope.Bind<RateMeTracker>();
    scope.Bind<FeedbackSender>();
    scope.Bind<RateMe>();
    scope.Bind<RateMeService>();
}

void AddServiceSettings(ClassRegistry& classes)
{
    classes.Add<AnalyticsModuleSettings, SettingsAsset>("AnalyticsModuleSettings");
    AddRules(classes);
    classes.Add<RateMeSettings, SettingsAsset>("RateMeSettings");
}
