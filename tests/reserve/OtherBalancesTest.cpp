#include "game/reserve/ConfigServerDataLoader.hpp"
#include "game/reserve/OfflineVariantSelector.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/ServerAndClient.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

namespace
{
struct ConfigServerTest : testing::Test, ServerAndClient
{
    ConfigServerTest()
    {
        settings.selectedServerAppId = "west&ern";
        settings.developmentAddress = "https://balance.example";
        StartLoader();
    }
    void StartLoader()
    {
        loader.reset();
        tracker.Take(Get<Preferences>(), events, trackers);
        loader = std::make_unique<ByHand<ConfigServerDataLoader>>(settings, folder / "cache.json", balance);
        loader->Take(http, device, tracker, mainThread.worker);
        http.paths.clear();
    }
    // What was accepted: the beginning of it.
    std::string Load(std::vector<HttpAnswer> answers)
    {
        http.answers.assign(answers.begin(), answers.end());
        std::string accepted;
        Await(loader->Load([&](const std::string& document, const std::string&) -> Failure {
            if (document == "bad")
                return "bad";
            accepted = document.substr(0, 6);
            return {};
        }));
        mainThread.worker.WaitForAll();
        return accepted;
    }

    ConfigServerSettings settings;
    EventManager events;
    TrackerList trackers;
    ByHand<GameConfigurationTracker> tracker;
    std::unique_ptr<ByHand<ConfigServerDataLoader>> loader;
};

struct Drawn : IRandom
{
    float Unit() override { return unit; }
    std::int64_t Integer(std::int64_t least, std::int64_t) override { return least; }
    float unit = 0;
};
} // namespace

TEST_F(ConfigServerTest, AsksForAnIdOnceAndForDataWhenTheirVersionChanges)
{
    ExpectLog("The balance server gives nothing");
    EXPECT_EQ(Load({{200, "me"}, {200, "v1"}, {200, "first"}}), "first");
    EXPECT_EQ(http.paths, (std::vector<std::string>{"/clientId", "/config", "/config"}));
    StartLoader();
    EXPECT_EQ(Load({{200, "v1"}}), "first");
    EXPECT_EQ(Load({{200, "v2"}, {200, "bad"}}), "first");
    EXPECT_EQ(Load({{200, "v2"}, {200, "second"}}), "second");
    EXPECT_EQ(Load({{503, ""}}), "second");
    loader->ClearConfigCache();
    EXPECT_EQ(Load({{0, "", "no connection"}}), "{\"abst") << "the built-in one";
}

TEST_F(ConfigServerTest, AVariantIsPickedByWeightOnceForEver)
{
    const struct
    {
        float unit;
        const char* chosen;
    } cases[] = {{0, "A"}, {0.249f, "A"}, {0.25f, "B"}, {0.99f, "B"}, {1, ""}};
    for (const auto& [unit, chosen] : cases)
    {
        Preferences& preferences = Get<Preferences>();
        preferences.Delete("TModules.GameConfiguration.ConfigData_Variant");
        Drawn random;
        random.unit = unit;
        ByHand<OfflineVariantSelector> selector(std::vector<BalanceVariant>{{"A", 1}, {"B", 3}});
        selector.Take(preferences, random);
        EXPECT_EQ(selector.Select(), chosen) << unit;
        random.unit = 1 - unit;
        EXPECT_EQ(selector.Select(), unit == 1 ? "A" : chosen) << "kept, unless there was none";
    }
}
