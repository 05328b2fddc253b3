#include "game/services/server/LocalServer.hpp"
#include "game/services/server/ServerTypes.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/ServerAndClient.hpp"
#include "tests/support/TestLog.hpp"

#include <csignal>
#include <fstream>
#include <gtest/gtest.h>

namespace
{
struct ClientTest : testing::Test, ServerAndClient
{
    void LogOutEverywhere()
    {
        const std::string token = Get<NakamaAuthenticationService>().GetSession()->token;
        const std::string url = "http://127.0.0.1:" + std::to_string(port) + "/v2/session/logout";
        const auto sent = http.http.Send({"POST", url, "{}", {{"Authorization", "Bearer " + token}}});
        ASSERT_EQ(Await(sent).status, 200);
    }
    void LookAfter(LocalServer& local)
    {
        mainThread.time.Pass(1);
        mainThread.clocks.NextFrame();
        local.Tick();
        std::this_thread::yield();
    }
    void LookAfterUntil(LocalServer& local, const std::function<bool()>& isTrue)
    {
        const auto latest = std::chrono::steady_clock::now() + LongTime;
        while (!isTrue() && std::chrono::steady_clock::now() < latest)
            LookAfter(local);
        ASSERT_TRUE(isTrue());
    }
    bool Starts(const std::filesystem::path& program, const std::filesystem::path& data) const
    {
        ByHand<LocalServer> local(program, data, balance);
        local.Await(LongTime.count());
        return local.IsRunning();
    }
};

struct ConnectionLost : IInternetReachabilityService
{
    void ShowConnectionLostPopup(std::function<void()> popupHidden, StartTrouble, const std::string&) override
    {
        ++shown;
        press = std::move(popupHidden);
    }
    int shown = 0;
    std::function<void()> press;
};
} // namespace

TEST_F(ClientTest, LogsInOnceAndTakesUpTheSessionAtTheNextStart)
{
    Await(Get<NakamaAuthenticationService>().Authenticate());
    const std::string user = Get<NakamaAuthenticationService>().GetSession()->userId;
    EXPECT_EQ(http.paths, std::vector<std::string>{Login});
    EXPECT_FALSE(Get<Preferences>().Has("nakama.deviceid.auth.tokenLocal")) << "tokens lie among the secrets";
    EXPECT_TRUE(Get<Secrets>().Has("nakama.deviceid.auth.tokenLocal"));

    // The device's clock set right, as most are; else stored tokens look expired and are renewed.
    mainThread.time.SetUtc(DateTime::From(1970, 1, 1).AddSeconds(static_cast<double>(serverTime)));
    StartClient();
    Await(Get<NakamaAuthenticationService>().Authenticate());
    EXPECT_TRUE(http.paths.empty()) << "the session still holds";

    serverTime += 100;
    mainThread.time.Pass(100);
    StartClient();
    Await(Get<NakamaAuthenticationService>().Authenticate());
    EXPECT_EQ(http.paths, std::vector<std::string>{Refresh});
    EXPECT_EQ(Get<NakamaAuthenticationService>().GetSession()->userId, user);

    Get<PersistentDeviceInfo>().Reset();
    StartClient();
    Await(Get<NakamaAuthenticationService>().Authenticate());
    EXPECT_NE(Get<NakamaAuthenticationService>().GetSession()->userId, user) << "another device, another account";
}

TEST_F(ClientTest, CallsWithAnOldTokenShareOneLoginAndAreRepeatedOnce)
{
    auto& server = Get<NakamaAuthenticationService>();
    Await(server.Authenticate());
    LogOutEverywhere();
    http.paths.clear();
    const auto first = server.CallProcedure("get_config", "{}");
    const auto second = server.CallProcedure("UserPropertiesUpdateCountry");
    const auto third = server.CallProcedure("no_such_thing");
    EXPECT_NE(Await(first), "");
    EXPECT_EQ(Await(second), "");
    EXPECT_THROW(Await(third), NakamaError);
    EXPECT_EQ(http.Count(Login), 1u);
    EXPECT_EQ(http.paths.size(), 7u) << "three calls, one login, three calls";
}

TEST_F(ClientTest, ALoginThatIsTurnedAwayIsNotTriedOverAndOver)
{
    StartClient("wrong key");
    EXPECT_THROW(Await(Get<NakamaAuthenticationService>().CallProcedure("get_config", "{}")), NakamaError);
    EXPECT_EQ(http.paths, std::vector<std::string>{Login});
    EXPECT_FALSE(Get<NakamaAuthenticationService>().GetSession());
}

TEST_F(ClientTest, OnlyTheServersOwnFailuresAreRepeated)
{
    auto& server = Get<NakamaAuthenticationService>();
    Await(server.Authenticate());
    const HttpAnswer good{200, R"({"payload":"fine"})"};
    const struct
    {
        std::vector<HttpAnswer> answers;
        std::size_t calls;
        bool succeeds;
    } cases[] = {
        {{{503, "<html>"}, {500, ""}, good}, 3, true},
        {{{500, ""}, {502, ""}, {503, ""}, {504, ""}, {500, ""}, good}, 5, false},
        {{{400, R"({"code":3})"}, good}, 1, false},
        {{{0, "", "no connection"}, good}, 1, false},
        {{{200, "[]"}, good}, 1, false},
    };
    for (const auto& [answers, calls, succeeds] : cases)
    {
        http.answers.assign(answers.begin(), answers.end());
        http.paths.clear();
        const auto called = server.CallProcedure("get_config", "{}");
        EXPECT_EQ(mainThread.Await(called).IgnoreErrors().IsResolved(), succeeds) << answers[0].status;
        EXPECT_EQ(http.paths.size(), calls) << answers[0].status;
    }
    http.answers.clear();

    NakamaSettings impatient = Get<NakamaClient>().GetSettings();
    impatient.requestTimeoutSeconds = 0;
    StartClient(impatient);
    http.answers = {{504, ""}, good};
    EXPECT_THROW(Await(Get<NakamaClient>().CallProcedure("", "get_config", "")), NakamaError)
        << "a proxy that gives up late is not asked once more while the player waits";

    const auto call = [this] {
        return mainThread.Await(Get<NakamaClient>().CallProcedure("", "get_config", "")).IgnoreErrors().IsResolved();
    };
    http.answers = {{0, "", "no answer in time"}, good};
    EXPECT_FALSE(call());
    EXPECT_FALSE(call()) << "nor does the next call of the start wait as long";
    Await(mainThread.calls.Wait(Clock::Real, 2));
    EXPECT_TRUE(call());
}

TEST_F(ClientTest, NothingStoredAndNotReadableAreDifferentAnswers)
{
    auto& properties = Get<NakamaUserPropertiesService>();
    const std::string record = R"({"Name":"\"Ä\"","Coins":5})";
    EXPECT_EQ(Await(properties.Read("user/PlayerData")), std::nullopt);
    Await(properties.Update("user/PlayerData", record));
    EXPECT_EQ(Await(properties.Read("user/PlayerData")), record);
    EXPECT_NE(http.lastBody.find(Get<NakamaAuthenticationService>().GetSession()->userId), std::string::npos);

    http.answers = {{200, R"({"payload":"{\"Value\":5}"})"}};
    EXPECT_ANY_THROW(Await(properties.Read("user/PlayerData")));
    server.reset();
    EXPECT_THROW(Await(properties.Read("user/PlayerData")), NakamaError);
    EXPECT_THROW(Await(properties.Update("user/PlayerData", "{}")), NakamaError);
    EXPECT_THROW(Await(properties.UpdateCountry()), NakamaError);

    StartServer();
    EXPECT_EQ(Await(properties.Read("user/PlayerData")), record);
    Await(properties.Delete("user", "PlayerData"));
    EXPECT_EQ(Await(properties.Read("user/PlayerData")), std::nullopt);
    EXPECT_THROW(Await(properties.Delete("user", "PlayerData")), NakamaError);
}

TEST_F(ClientTest, TheStartWaitsForTheServerAndTheButton)
{
    ExpectLog("The login to the game server failed");
    ConnectionLost popup;
    CrashNotes notes;
    ByHand<AuthenticationService> authentication;
    authentication.Take(Get<NakamaAuthenticationService>(), popup, notes, mainThread.calls);
    server.reset();
    const auto started = authentication.Initialize();
    for (int attempt = 1; attempt <= 2; ++attempt)
    {
        mainThread.Await(started);
        EXPECT_FALSE(started.IsSettled());
        EXPECT_EQ(popup.shown, attempt);
        EXPECT_EQ(http.Count(Login), static_cast<std::size_t>(attempt));
        if (attempt == 2)
            StartServer();
        popup.press();
    }
    Await(started);
    EXPECT_EQ(popup.shown, 2);
    EXPECT_NE(notes.GetText().find("NakamaUserId: " + authentication.GetUserId()), std::string::npos);
    EXPECT_NE(authentication.GetUserId(), "");
}

TEST_F(ClientTest, AMachineWithoutAServerStartsItsOwn)
{
    ExpectLog("The local game server");
    ExpectOnTerminal("The game is running already");
    const auto gameserver = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "gameserver";
    ClassRegistry classes;
    AddServerTypes(classes);
    SettingsAssets assets(std::filesystem::path(SOURCE_FOLDER) / "content/settings", FieldContext(classes));
    const auto& shipped = assets.Get<NakamaSettings>("nakama");
    EXPECT_TRUE(shipped.Validate().empty());
    EXPECT_EQ(shipped.apiType, ApiType::HTTPS);
    const std::filesystem::path data = folder / "own server";
    {
        ByHand<LocalServer> local(gameserver, data, balance);
        const NakamaSettings settings = local.Complete(shipped);
        StartClient(settings);
        local.Take(mainThread.clocks, Get<NakamaClient>());
        local.Await(LongTime.count());
        ASSERT_TRUE(local.IsRunning());
        const auto seen = Files::Read("/proc/" + std::to_string(local.GetProcess()) + "/cmdline").content;
        EXPECT_NE(seen.find("--key"), std::string::npos);
        EXPECT_EQ(seen.find(settings.serverKey), std::string::npos) << "others on the machine can read it";
        Await(Get<NakamaAuthenticationService>().Authenticate());
        EXPECT_FALSE(Starts(gameserver, data)) << "its data have one master";

        const int before = local.GetProcess();
        ::kill(before, SIGKILL);
        LookAfterUntil(local, [&] { return local.GetProcess() != before && local.IsRunning(); });
        EXPECT_NE(Await(Get<NakamaAuthenticationService>().CallProcedure("get_config", "{}")), "");
    }
    EXPECT_TRUE(Starts(gameserver, data));
    EXPECT_FALSE(Starts(gameserver / "nowhere", data));
}

TEST_F(ClientTest, AServerThatCouldNotStartIsThereForALaterTry)
{
    ExpectLog("The local game server");
    ExpectOnTerminal("Make that folder writable");
    const std::filesystem::path data = folder / "blocked";
    std::ofstream(data) << "a file where the folder should be";
    ByHand<LocalServer> local(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "gameserver", data,
                              balance);
    local.Await(LongTime.count());
    EXPECT_FALSE(local.IsRunning());
    NakamaSettings shipped;
    shipped.ipAddress = "play.example.com";
    const NakamaSettings settings = local.Complete(shipped);
    EXPECT_EQ(settings.ipAddress, "127.0.0.1") << "a game that plays offline calls nobody else";
    StartClient(settings);
    local.Take(mainThread.clocks, Get<NakamaClient>());
    EXPECT_THROW(Await(Get<NakamaAuthenticationService>().Authenticate()), NakamaError);

    std::filesystem::remove(data);
    LookAfterUntil(local, [&] { return local.IsRunning(); });
    Await(Get<NakamaAuthenticationService>().Authenticate());
}

TEST(NakamaSettings, TakeAnAddressApart)
{
    const struct
    {
        const char* url;
        const char* result; // empty: refused
    } cases[] = {
        {"http://127.0.0.1:7350", "http://127.0.0.1:7350"},
        {"https://play.example.com/", "https://play.example.com:443"},
        {"HTTPS://[::1]:445", "https://[::1]:445"},
        {"http://[::1]", "http://[::1]:80"},
        {"127.0.0.1:7350", ""},
        {"ftp://127.0.0.1", ""},
        {"http://", ""},
        {"http://host:0", ""},
        {"http://host:x", ""},
        {"http://host:99999", ""},
    };
    for (const auto& [url, result] : cases)
    {
        NakamaSettings settings;
        const std::string before = settings.GetUrl();
        EXPECT_EQ(settings.SetUrl(url), *result != 0) << url;
        EXPECT_EQ(settings.GetUrl(), *result ? result : before) << url;
    }
    NakamaSettings settings;
    EXPECT_TRUE(settings.SetUrl("http://the-key@127.0.0.1:7350"));
    EXPECT_EQ(settings.GetUrl() + settings.serverKey, "http://127.0.0.1:7350the-key");
    EXPECT_TRUE(settings.SetUrl("http://127.0.0.1"));
    EXPECT_EQ(settings.serverKey, "the-key");
}
