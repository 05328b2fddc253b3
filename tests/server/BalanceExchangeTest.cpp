#include "game/config/rows/HomeRows.hpp"
#include "game/services/server/NakamaConfigService.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/ServerAndClient.hpp"
#include "tests/support/TestLog.hpp"

#include "engine/base/Encoding.hpp"
#include "engine/base/Json.hpp"

#include <fstream>
#include <gtest/gtest.h>
#include <set>

namespace
{
struct BalanceExchangeTest : testing::Test, ServerAndClient
{
    BalanceExchangeTest()
    {
        balance = folder / "balance";
        WriteTable(balance, "1");
        WriteTable(folder / "built-in", "built in");
        StartServer(); // with that balance
    }

    static void WriteTable(const std::filesystem::path& where, const std::string& value)
    {
        std::filesystem::create_directory(where);
        std::ofstream(where / "t.json") << "{\"row\":{\"value\":\"" + value + "\"}}";
    }

    // As at the start of the game. Gives the value in the document that was accepted.
    std::string Start()
    {
        StartClient();
        ByHand<GameConfigurationTracker> tracker;
        tracker.Take(Get<Preferences>(), events, trackers);
        ByHand<NakamaDataLoader> loader(folder / "cache.json", folder / "built-in");
        loader.Take(Get<NakamaAuthenticationService>(), tracker, device, mainThread.worker);
        std::string accepted;
        Await(loader.Load([&](const std::string& document, const std::string& variant) -> Failure {
            Problems problems;
            const auto parsed = JsonDocument::Parse(document, problems);
            const std::string value(parsed ? parsed->GetRoot().Find("t").Find("row").Find("value").GetText("none")
                                           : "broken");
            if (refused.contains(value))
                return "not this one";
            accepted = value;
            EXPECT_EQ(variant, "Default");
            return {};
        }));
        EXPECT_EQ(tracker.GetCurrentConfig(), "Default");
        mainThread.worker.WaitForAll();
        return accepted;
    }

    // As the game composes it.
    const Config& LoadConfig()
    {
        game.reset();
        StartClient();
        game = std::make_unique<Game>(folder.GetPath());
        game->tracker.Take(Get<Preferences>(), events, trackers);
        game->loader.Take(Get<NakamaAuthenticationService>(), game->tracker, device, mainThread.worker);
        game->config.Take(game->loader, Get<NakamaUserPropertiesService>(), game->record);
        Await(game->config.Initialize());
        mainThread.worker.WaitForAll();
        return game->config.GetConfig();
    }

    struct Record : IStartVersion
    {
        int GetStartVersionCode() const override { return 1703; }
    };
    struct Game
    {
        explicit Game(const std::filesystem::path& folder) : loader(folder / "cache.json", folder / "built-in") {}
        ByHand<GameConfigurationTracker> tracker;
        ByHand<NakamaDataLoader> loader;
        Record record;
        ByHand<NakamaConfigService> config;
    };

    std::set<std::string> refused = {"none", "broken"};
    EventManager events;
    TrackerList trackers;
    std::unique_ptr<Game> game;
};
} // namespace

TEST_F(BalanceExchangeTest, TheServersBalanceIsKeptForTheNextStart)
{
    ExpectLog("The game server does not give its balance");
    EXPECT_EQ(Start(), "1");
    EXPECT_EQ(http.lastBody.find("hash"), std::string::npos);
    EXPECT_EQ(Start(), "1");
    EXPECT_NE(http.lastBody.find("hash"), std::string::npos);
    server.reset();
    EXPECT_EQ(Start(), "1") << "without the server";

    WriteTable(balance, "2");
    StartServer();
    EXPECT_EQ(Start(), "2");
}

TEST_F(BalanceExchangeTest, ABadBalanceLocksNobodyOut)
{
    ExpectLog("is not used: not this one");
    ExpectLog("is dropped: not this one");
    EXPECT_EQ(Start(), "1");
    WriteTable(balance, "2");
    refused.insert("2");
    EXPECT_EQ(Start(), "1") << "the last good one";

    refused.insert("1"); // an update of the game no longer takes it
    EXPECT_EQ(Start(), "built in");
    refused.erase("2");
    EXPECT_EQ(Start(), "2") << "and the server's next good one is taken";

    refused = {"1", "2", "built in"};
    EXPECT_ANY_THROW(Start());
}

TEST_F(BalanceExchangeTest, DamagedAnswersAndFilesAreNoBalance)
{
    ExpectLog("The game server does not give its balance");
    ExpectLog("cache.json cannot be read or understood");
    ExpectLog("of the game server is not used");
    const auto answer = [&](const std::string& packed) {
        const std::string body = R"({"ConfigId":"x","Hash":"y","Body":{"Compressed":true,"Body":")" + packed + "\"}}";
        http.answers = {http.answers.front(), {200, "{\"payload\":" + ToJson(body, Dialect::Record) + "}"}};
    };
    server.reset();
    EXPECT_EQ(Start(), "built in") << "the very first start, without a server";
    std::ofstream(folder / "cache.json") << "{ half a fi";
    EXPECT_EQ(Start(), "built in");

    StartServer();
    const auto login = http.http.Send({"POST",
                                       "http://127.0.0.1:" + std::to_string(port) + Login,
                                       R"({"id":"device-0123456789"})",
                                       {{"Authorization", "Basic a2V5Og=="}}});
    const HttpAnswer session = Await(login);
    for (const std::string& packed : std::vector<std::string>{
             "***", "", Encoding::ToBase64("no gzip"), Encoding::ToBase64(Encoding::Gzip(std::string(40 << 20, ' '))),
             Encoding::ToBase64(Encoding::Gzip("{}"))})
    {
        Get<Secrets>().Delete("nakama.deviceid");
        (void)Get<Secrets>().Flush();
        http.answers = {session};
        answer(packed);
        EXPECT_EQ(Start(), "built in") << packed.substr(0, 20);
        EXPECT_TRUE(http.answers.empty());
    }
}

// Records are brought into line with the tables: where a row is left out, gates open and yards grow for good.
TEST_F(BalanceExchangeTest, OneFaultyRowIsTheEndOfTheWholeBalance)
{
    ExpectLog("The balance 'Default' of the game server is not used");
    balance = folder / "live";
    std::filesystem::copy(SOURCE_FOLDER "/content/config", balance);
    StartServer();
    const std::size_t levels = LoadConfig().GetLevels(BuildingId::RanchHouse).size();
    const auto table = balance / "buildingUpgradesSettings.json";
    std::string text = Files::Read(table).content;
    const auto row = text.find("\"buildingLevel\"", text.find("\"RanchHouse\""));
    text.insert(text.find_first_of("0123456789", row), "-");
    ASSERT_FALSE(Files::Replace(table, text));
    EXPECT_EQ(LoadConfig().GetLevels(BuildingId::RanchHouse).size(), levels) << "the last good one serves";
}

TEST_F(BalanceExchangeTest, TheStartTellsTheServerAboutThePlayerFirst)
{
    balance = std::filesystem::path(SOURCE_FOLDER) / "content/config";
    StartServer();
    const Config& config = LoadConfig();
    EXPECT_EQ(http.paths, (std::vector<std::string>{Login, "/v2/rpc/UserPropertiesAddTargetingParams",
                                                    "/v2/rpc/UserPropertiesUpdateCountry", "/v2/rpc/get_config"}));
    EXPECT_EQ(config.GetVariant(), "Default");
    EXPECT_FALSE(config.GetLevels(BuildingId::RanchHouse).empty());
}
