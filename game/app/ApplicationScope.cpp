#include "engine/app/Engine.hpp"
#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "engine/base/TimeScaleService.hpp"
#include "engine/platform/CrashNotes.hpp"
#include "engine/platform/DataFolder.hpp"
#include "engine/platform/Device.hpp"
#include "engine/sandbox/PhoneScript.hpp"
#include "engine/sandbox/Sandbox.hpp"
#include "engine/scene/Scenes.hpp"
#include "engine/ui/Pointer.hpp"
#include "game/analytics/SessionAdvertsTracker.hpp"
#include "game/app/GameScopes.hpp"
#include "game/app/GameTypes.hpp"
#include "game/contracts/Cheats.hpp"
#include "game/contracts/SceneNames.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/screen/ConnectionLostPopup.hpp"
#include "game/core/screen/ScreenTransitionService.hpp"
#include "game/core/sound/AudioService.hpp"
#include "game/core/start/EnvironmentSettings.hpp"
#include "game/core/start/GameLoader.hpp"
#include "game/core/start/InitProcessor.hpp"
#include "game/core/start/SceneLoadingService.hpp"
#include "game/input/InputService.hpp"
#include "game/levels/LevelLoadingService.hpp"
#include "game/playerdata/save/PlayerDataService.hpp"
#include "game/playerdata/save/VersionService.hpp"
#include "game/services/ServicesBinding.hpp"
#include "game/services/analytics/AnalyticsService.hpp"
#include "game/services/consent/AdvertisingIdentifier.hpp"
#include "game/services/notifications/LocalNotificationsService.hpp"
#include "game/services/server/AuthenticationService.hpp"
#include "game/services/server/LocalServer.hpp"
#include "game/services/server/NakamaConfigService.hpp"
#include "game/services/server/ServerStorage.hpp"
#include "game/shop/adverts/AdsModule.hpp"
#include "game/shop/adverts/AdsModuleTracker.hpp"
#include "game/shop/adverts/AdsService.hpp"
#include "game/shop/store/DeduZeraTracker.hpp"
#include "game/shop/store/ShopModule.hpp"

#include <limits>

namespace
{
class StartVersion : public IStartVersion
{
public:
    int GetStartVersionCode() const override { return _record->GetPlayerData().startVersionCode; }

private:
    Needed<IPlayerDataService> _record;
};

NakamaSettings ChooseServer(Scope& scope, const GameOptions& options)
{
    auto& assets = scope.Get<SettingsAssets>();
    NakamaSettings settings = assets.Get<NakamaSettings>();
    if (!options.server.empty())
    {
        settings.environmentName = "Local";
        if (!settings.SetUrl(options.server))
            throw std::invalid_argument("\"" + options.server + "\" is no address of a server: http://key@host:port.");
        return settings;
    }
    switch (assets.Get<EnvironmentSettings>().server)
    {
    case ServerEnvironment::Production:
        settings.port = 443;
        return settings;
    case ServerEnvironment::Stage:
        settings.environmentName = "Stage";
        settings.port = 445;
        return settings;
    case ServerEnvironment::Offline:
        return scope
            .Make<LocalServer>(options.programs / "gameserver", scope.Get<DataFolder>() / "server",
                               options.content / "config")
            .Complete(settings);
    }
    throw std::out_of_range("The environment names a server that does not exist.");
}

void ComposeServer(Scope& scope, const GameOptions& options)
{
    scope.Make<NakamaClient>(ChooseServer(scope, options));
    scope.Bind<CrashNotes>().Set("Version", scope.Get<IDevice>().GetProduct().version);
    scope.Bind<PersistentDeviceInfo>();
    scope.Bind<DeviceIdAuthentication>();
    scope.Bind<NakamaAuthenticationService>();
    scope.Bind<NakamaUserPropertiesService>();
    scope.Bind<GameConfigurationTracker>();
    scope.Make<NakamaDataLoader>(scope.Get<DataFolder>() / "balance.json", options.content / "config");
    scope.Bind<StartVersion, IStartVersion>();
}

// Seconds that a step may take: with the machine, and with the player who has to answer something.
constexpr double Soon = 60;
constexpr double Patient = 10; // until there is something on the screen to be answered
// The login limits each of its attempts, and waits for the player between them: as long as he likes.
constexpr double Unlimited = std::numeric_limits<double>::infinity();

// From here on the player is in the game, or in the scene that was asked for.
Promise<> EnterGame(SceneLoadingService& loading, std::string first)
{
    const Promise<Scene*> loaded = loading.LoadScene(SceneNames::GameCommon, ScenePlace::Beside);
    const Scope& common = (co_await loaded)->GetScope();
    if (first.empty())
        common.Get<GameLoader>().Begin();
    else if (common.Get<Scenes>().StandsIn(first, SceneNames::GameplayCommon))
        common.Get<LevelLoadingService>().LoadLevel({.level = first}).IgnoreErrors();
    else
    {
        const Promise<Scene*> entered = loading.LoadScene(first, ScenePlace::OfActive);
        co_await entered;
    }
}

// He begins anew, and should know why before he does.
Promise<> TellOfLostRecord(Scope& scope)
{
    const Promise<> read;
    const std::filesystem::path& lost = scope.Get<PlayerDataService>().GetLostRecord();
    if (lost.empty())
        return Promise<>::Resolved();
    scope.Get<IInternetReachabilityService>().ShowConnectionLostPopup([read] { read.Resolve(); },
                                                                      StartTrouble::RecordLost, lost.string());
    return read;
}

// In this order, each once the one before it is done; what the phone is asked goes on behind the first picture.
std::vector<StartUpStep> MakeSteps(Scope& scope, const GameOptions& options)
{
    return {
        {"consent", StepWeight::Behind, Patient,
         [&scope] {
             return scope.Get<AdvertisingIdentifier>().RequestTrackingAuthorization();
         }},
        {"login", StepWeight::Needed, Unlimited,
         [&scope] {
             if (auto* const local = scope.Find<LocalServer>())
                 local->Await();
             return scope.Get<IAuthenticationService>().Initialize();
         }},
        {"player's record", StepWeight::Needed, Soon,
         [&scope] {
             return scope.Get<PlayerDataService>().Load();
         }},
        {"word of a lost record", StepWeight::Needed, Unlimited,
         [&scope] {
             return TellOfLostRecord(scope);
         }},
        {"balance", StepWeight::Needed, Soon,
         [&scope] {
             return scope.Get<IConfigService>().Initialize();
         }},
        {"analytics", StepWeight::Optional, Patient,
         [&scope] {
             return scope.Get<AnalyticsService>().Start();
         }},
        {"notifications", StepWeight::Behind, Patient,
         [&scope] {
             return scope.Get<LocalNotificationsService>().Begin();
         }},
        {"adverts", StepWeight::Behind, Unlimited,
         [&scope] {
             return scope.Get<AdsService>().Begin();
         }},
        {"game", StepWeight::Needed, Soon,
         [&scope, first = options.scene] {
             return EnterGame(scope.Get<SceneLoadingService>(), first);
         }},
    };
}
} // namespace

void ComposeApplication(Scope& scope, const GameOptions& options)
{
    BindPhoneInboxes(scope);
    BindSandbox(scope, scope.Get<DataFolder>() / "phone");
    for (const std::string& answer : options.phone)
        if (!scope.Get<PhoneScript>().SetReaction(answer))
            throw std::invalid_argument("\"" + answer + "\" is no answer of a phone. See --help.");
    ComposeServer(scope, options);
    BindConsentAndAnalytics(scope);
    scope.Bind<ServerStorage, IRemoteStorage>();
    scope.Make<PlayerDataService, IPlayerDataService, IPlayerRecord>(scope.Get<DataFolder>().GetPath());
    scope.Bind<NakamaConfigService, IConfigService>();
    scope.Bind<AuthenticationService, IAuthenticationService>();
    scope.Bind<TimeProviderService, ITimeProviderService>();
    scope.Bind<VersionService>();
    scope.Make<InitProcessor>(MakeSteps(scope, options));
    scope.Bind<TimeScaleService, ITimeScaleService>();
    scope.Bind<SceneLoadingService>();
    scope.Bind<InputService>();
    scope.Bind<AudioService>();
    scope.Make<Localization>(options.content / "texts");
    scope.Bind<LocalNotificationsService>();
    scope.Bind<ScreenTransitionService>();
    scope.Bind<CheatState>();
    scope.Bind<InternetReachabilityService, IInternetReachabilityService>();
    scope.Bind<DeduZeraTracker>();
    scope.Bind<ShopModule>();
    scope.Bind<AdsModuleTracker>();
    scope.Bind<AdsModule>();
    scope.Bind<AdsService, IRewardedVideos>();
    scope.Bind<SessionAdvertsTracker>();
}

void StartGame(Engine& engine, const GameOptions& options)
{
    AddGameTypes(engine.GetTypes(), engine.GetClasses());
    if (options.addTypes)
        options.addTypes(engine.GetTypes(), engine.GetClasses());
    Scope& application = engine.GetScope();
    application.BindExisting<Engine>(engine);
    auto& scenes = application.Get<Scenes>();
    ComposeApplication(engine.GetScope(), options);
    SetCompositions(scenes, options);
    engine.Start();

    scenes.LoadNow(SceneNames::Application);
    const bool isGame = options.scene.empty() || scenes.StandsIn(options.scene, SceneNames::GameCommon);
    application.Get<World>().SetActiveScene(scenes.LoadNow(isGame ? SceneNames::Init : options.scene));
    if (isGame)
        application.Get<InitProcessor>().Begin();
}
