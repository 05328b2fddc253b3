#include "engine/platform/Device.hpp"
#include "game/services/ServicesBinding.hpp"
#include "game/services/analytics/AnalyticsModule.hpp"
#include "game/services/consent/AdvertisingIdentifier.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/MainThread.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

namespace
{
struct CountingProvider : IAnalyticsProvider
{
    void Start(Settings settings) override { traces = settings.traces; }
    void LogEvent(const std::string& name, const EventData& data, const EventData& user) override
    {
        std::string line = name;
        for (const auto& [key, value] : data)
            line += " " + key + "=" + ToText(value);
        events.push_back(line);
        properties = user;
    }
    void LogRevenue(const std::string&, int, double) override {}
    void Upload() override { ++uploads; }

    std::map<std::string, bool> traces;
    std::vector<std::string> events;
    EventData properties;
    int uploads = 0;
};

struct NoAudience : IAudienceProvider
{
    void TrackEvent(const std::string&, const EventData&) override {}
};

struct CampaignProvider : IAttributionProvider
{
    void Start(const Settings&, IAttributionListener& newListener) override { listener = &newListener; }
    void TrackEvent(const std::string& token, const std::map<std::string, std::string>&) override
    {
        events.push_back(token);
    }
    void TrackAdRevenue(const AdImpression&) override {}
    void Tell(const std::string& network)
    {
        Attribution attribution;
        attribution.network = network;
        listener->OnAttributionChanged(attribution);
    }

    IAttributionListener* listener = nullptr;
    std::vector<std::string> events;
};

// One run of the game on a device that keeps its folder.
struct GameRun
{
    GameRun(MainThread& newMain, const TemporaryFolder& folder)
        : main(newMain), preferences(folder / "preferences.json")
    {
        preferences.Take(main.worker);
        AddServiceSettings(classes);
        queue = std::make_unique<ByHand<EventQueue>>(folder / "queue.json");
        queue->Take(main.worker);
        sessions.Take(preferences, events, trackers, assets, main.clocks, device);
        inbox.Take(main.dispatcher);
        attribution.Take(campaigns, inbox, preferences, main.calls, assets);
        consent.Take(preferences);
        module.Take(consent, trackers, sessions, attribution, *queue, provider, audience, preferences, events,
                    main.calls, main.clocks, assets);
        module.Start();
    }

    void Pass(double seconds)
    {
        main.time.Pass(seconds);
        main.dispatcher.Run();
        main.clocks.NextFrame();
        main.calls.Run();
        module.Tick();
        preferences.Tick();
        main.worker.WaitForAll();
    }
    std::vector<std::string> TakeEvents() { return std::exchange(provider.events, {}); }
    void Say(const std::string& name, ETrackingEndpoint to = ETrackingEndpoint::AMPLITUDE)
    {
        events.Raise(TrackedEvent{name, {{"count", 3}}, to});
    }

    MainThread& main;
    ClassRegistry classes;
    SettingsAssets assets{SOURCE_FOLDER "/content/settings", FieldContext(classes)};
    DesktopDevice device{{"Dustmere", "1.2"}};
    ByHand<Preferences> preferences;
    EventManager events;
    TrackerList trackers;
    CountingProvider provider;
    NoAudience audience;
    CampaignProvider campaigns;
    std::unique_ptr<ByHand<EventQueue>> queue;
    ByHand<AttributionInbox> inbox;
    ByHand<AttributionAdapter> attribution;
    ByHand<AnalyticsModuleTracker> sessions;
    ByHand<UserConsentModule> consent;
    ByHand<AnalyticsModule> module;
};

using Lines = std::vector<std::string>;
const Lines FirstSession = {"LAUNCH_FIRST_TIME", "LAUNCH_SESSION_STARTED session_during_day=1"};
} // namespace

TEST(Analytics, TheFirstEventsWaitForTheCampaignAlsoOverAKill)
{
    MainThread main;
    TemporaryFolder folder;
    {
        GameRun run(main, folder);
        run.Say("FIRST_COW");
        run.Pass(2);
        EXPECT_EQ(run.TakeEvents(), Lines());
    }
    GameRun run(main, folder);
    run.campaigns.Tell("Snapchat Installs");
    for (int frame = 0; frame < 12; ++frame)
        run.Pass(0.1);
    EXPECT_EQ(run.TakeEvents(), (Lines{FirstSession[0], FirstSession[1], "FIRST_COW count=3",
                                       "LAUNCH_SESSION_COMPLETED session_time=0 session_during_day=1",
                                       "LAUNCH_SESSION_STARTED session_during_day=2", "INSTALL_PARAMETERS_RECEIVED"}));
    EXPECT_EQ(ToText(run.provider.properties["media_source"]), "snapchat_int");

    run.campaigns.Tell("Posters");
    run.Pass(1);
    run.Say("LATER");
    EXPECT_EQ(ToText(run.provider.properties["adjust_network_act"]), "Posters");
    EXPECT_EQ(ToText(run.provider.properties["adjust_network_init"]), "Snapchat Installs");
}

TEST(Analytics, WithoutACampaignTheyLeaveAfterTenSeconds)
{
    MainThread main;
    TemporaryFolder folder;
    GameRun run(main, folder);
    run.Pass(9.5);
    EXPECT_EQ(run.TakeEvents(), Lines());
    run.Pass(1);
    run.Pass(0.1);
    EXPECT_EQ(run.TakeEvents(), FirstSession);
}

TEST(Analytics, ASessionEndsWithALongPauseOrWhenItWasKilled)
{
    MainThread main;
    TemporaryFolder folder;
    {
        GameRun run(main, folder);
        run.campaigns.Tell("Posters");
        for (int frame = 0; frame < 10; ++frame)
            run.Pass(1);
        run.TakeEvents();
        const auto away = [&](double seconds) {
            run.module.OnApplication(ApplicationNotice::Pause);
            run.Pass(seconds);
            run.module.OnApplication(ApplicationNotice::Resume);
            return run.TakeEvents();
        };
        EXPECT_EQ(away(299), Lines());
        EXPECT_EQ(away(301), (Lines{"LAUNCH_SESSION_COMPLETED session_time=309 session_during_day=1",
                                    "LAUNCH_SESSION_STARTED session_during_day=2"}));
        run.Pass(60);
        run.Say("LAST_WORD");
        run.Pass(5);
    }
    main.time.Pass(86400);
    GameRun run(main, folder);
    EXPECT_EQ(run.TakeEvents(), (Lines{"LAUNCH_SESSION_COMPLETED session_time=60 session_during_day=2",
                                       "LAUNCH_SESSION_STARTED session_during_day=1"}));

    // Closed hours after it was put away.
    run.Pass(20);
    run.module.OnApplication(ApplicationNotice::Pause);
    run.Pass(7200);
    run.module.OnApplication(ApplicationNotice::Quit);
    EXPECT_EQ(run.TakeEvents(), (Lines{"LAUNCH_SESSION_COMPLETED session_time=20 session_during_day=1"}));

    // The phone's clock was ahead, and is put right.
    run.sessions.StartSession();
    run.TakeEvents();
    main.time.SetUtc(main.time.GetUtc().AddSeconds(-3600));
    run.module.OnApplication(ApplicationNotice::Quit);
    EXPECT_EQ(run.TakeEvents(), (Lines{"LAUNCH_SESSION_COMPLETED session_time=0 session_during_day=2"}));
}

TEST(Analytics, ProgressIsToldOnceAndOnlyInTheFirstDays)
{
    MainThread main;
    TemporaryFolder folder;
    {
        GameRun run(main, folder);
        run.campaigns.Tell("Posters");
        for (int frame = 0; frame < 10; ++frame)
            run.Pass(1);
        run.campaigns.events.clear();
        for (const char* const name :
             {"D3PROGRESSION_TOP_5", "D3PROGRESSION_TOP_5", "ADS_AD_WATCHED", "ADS_AD_WATCHED"})
            run.Say(name, ETrackingEndpoint::ADJUST);
        EXPECT_EQ(run.campaigns.events, (Lines{"D3PROGRESSION_TOP_5", "ADS_AD_WATCHED", "ADS_AD_WATCHED"}));
        run.module.OnApplication(ApplicationNotice::Quit);
    }
    main.time.Pass(4 * 86400);
    GameRun run(main, folder);
    run.Say("D3PROGRESSION_TOP_20", ETrackingEndpoint::ADJUST);
    EXPECT_EQ(run.campaigns.events, Lines());
}

TEST(Analytics, OnlyWhoAllowsItIsKnownByHisDevice)
{
    MainThread main;
    TemporaryFolder folder;
    for (const bool isAllowed : {false, true})
    {
        GameRun run(main, folder);
        EXPECT_EQ(run.provider.traces.at("adid"), isAllowed);
        EXPECT_TRUE(run.provider.traces.at("city"));
        run.preferences.SetInteger("consent.answer-due", 0); // he has said yes by the next start
        run.Pass(1);
    }
}

TEST(Analytics, DamagedRecordsBeginAnew)
{
    ExpectLog("it begins anew");
    ExpectLog("queue.json cannot be read or understood");
    MainThread main;
    TemporaryFolder folder;
    {
        Preferences preferences(folder / "preferences.json");
        preferences.SetText(AnalyticsUserData::Key, "{\"sessionCount\": oops");
        ASSERT_FALSE(preferences.Flush());
        ASSERT_FALSE(Files::Replace(folder / "queue.json", "[[["));
    }
    GameRun run(main, folder);
    run.Pass(11);
    for (int frame = 0; frame < 3; ++frame)
        run.Pass(0.1);
    EXPECT_EQ(run.TakeEvents(), FirstSession);
    EXPECT_EQ(run.preferences.GetText(std::string(AnalyticsUserData::Key) + ".damaged"), "{\"sessionCount\": oops");
}
