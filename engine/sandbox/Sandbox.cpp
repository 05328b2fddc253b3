#include "engine/sandbox/Sandbox.hpp"

#include "engine/base/Scope.hpp"
#include "engine/sandbox/EventJournal.hpp"
#include "engine/sandbox/PhoneScript.hpp"
#include "engine/sandbox/SandboxAdProvider.hpp"
#include "engine/sandbox/SandboxAdvertisingId.hpp"
#include "engine/sandbox/SandboxAnalytics.hpp"
#include "engine/sandbox/SandboxAppStore.hpp"
#include "engine/sandbox/SandboxAttribution.hpp"
#include "engine/sandbox/SandboxAudience.hpp"
#include "engine/sandbox/SandboxConsentForm.hpp"
#include "engine/sandbox/SandboxNotificationCenter.hpp"
#include "engine/sandbox/SandboxReviewPrompt.hpp"

#if defined(__ANDROID__) || defined(__ENVIRONMENT_IPHONE_OS_VERSION_MIN_REQUIRED__)
#error "On a phone everything would be free: bind the phone's own store, adverts and forms in place of the sandbox."
#endif

void BindSandbox(Scope& scope, const std::filesystem::path& folder)
{
    scope.Bind<PhoneScript>();
    scope.Make<EventJournal>(folder / "events.txt");
    scope.Make<SandboxAnalytics, IAnalyticsProvider>(folder / "player.txt");
    scope.Bind<SandboxAttribution, IAttributionProvider>();
    scope.Bind<SandboxAudience, IAudienceProvider>();
    scope.Bind<SandboxAdvertisingId, IAdvertisingId>();
    scope.Make<SandboxNotificationCenter, INotificationCenter>(folder / "notifications.txt");
    scope.Bind<SandboxReviewPrompt, IReviewPrompt>();
    scope.Make<SandboxAppStore, IAppStore>(folder / "store.json");
    scope.Bind<SandboxAdProvider, IAdProvider>();
    scope.Bind<SandboxConsentForm, IConsentForm>();
}
