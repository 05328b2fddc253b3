#include "engine/assets/SettingsAssets.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

#include <fstream>

namespace
{
struct LootSettings : SettingsAsset
{
    int chance = 5;
    SettingsRef<LootSettings> rare;
    bool isLoaded = false;
    void AfterLoad() override { isLoaded = true; }
    std::vector<std::string> Validate() const override
    {
        return chance > 100 ? std::vector<std::string>{"the chance is above 100"} : std::vector<std::string>{};
    }
    static void Describe(Fields<LootSettings>& fields)
    {
        fields.Add<&LootSettings::chance>("chance");
        fields.Add<&LootSettings::rare>("rare");
    }
};

struct HatSettings : SettingsAsset
{
    static void Describe(Fields<HatSettings>&) {}
};

struct SettingsAssetsTest : testing::Test
{
    TemporaryFolder folder;
    ClassRegistry classes;

    SettingsAssetsTest()
    {
        std::filesystem::create_directories(folder / "loot");
        classes.Add<LootSettings, SettingsAsset>("LootSettings");
        classes.Add<HatSettings, SettingsAsset>("HatSettings");
        Write("loot/bison", R"({"type": "LootSettings", "chance": 20, "rare": "loot/rare"})");
        Write("loot/rare", R"({"type": "LootSettings", "rare": "loot/bison"})");
        Write("hat", R"({"type": "HatSettings"})");
    }
    void Write(const std::string& path, const char* text) { std::ofstream(folder / (path + ".json")) << text; }
};
} // namespace

TEST_F(SettingsAssetsTest, OneInstanceForEachPathAlsoInACircle)
{
    SettingsAssets settings(folder, FieldContext(classes));
    const auto& bison = settings.Get<LootSettings>("loot/bison");
    EXPECT_EQ(bison.chance, 20);
    EXPECT_TRUE(bison.isLoaded);
    EXPECT_EQ(bison.rare->chance, 5);
    EXPECT_EQ(bison.rare.Get(), &settings.Get<LootSettings>("loot/rare"));
    EXPECT_EQ(bison.rare->rare.Get(), &bison);
}

TEST_F(SettingsAssetsTest, WhatIsMissingStandsAtItsDefaultsAndIsToldOnce)
{
    SettingsAssets settings(folder, FieldContext(classes));
    const auto& missing = settings.Get<LootSettings>("loot/cat");
    EXPECT_EQ(missing.chance, 5);
    EXPECT_EQ(&settings.Get<LootSettings>("loot/cat"), &missing);
    EXPECT_EQ(TakeLog(), std::vector{(folder / "loot/cat.json").string() + ": cannot be read"});
    EXPECT_EQ(settings.Get<LootSettings>("hat").chance, 5);
    EXPECT_EQ(TakeLog(),
              std::vector<std::string>{
                  "The settings \"hat\" are no (anonymous namespace)::LootSettings. Its defaults are used."});
}

TEST_F(SettingsAssetsTest, TheCheckerHearsOfEveryFault)
{
    Write("loot/bison", R"({"type": "LootSettings", "chance": 120, "rare": "hat"})");
    Write("loot/rare", R"({"type": "LootSettings", "rare": "loot/cat"})");
    Write("layers", R"({"numbers": {}})");
    Write("odd", R"({"type": "OddSettings"})");
    const std::string told = SettingsAssets(folder, FieldContext(classes)).Check().ToText();
    for (const char* fault :
         {"bison.json: the chance is above 100", "bison.json:1: rare: these settings are of another",
          "rare.json:1: rare: there are no settings \"loot/cat\"", "cat.json: cannot be read",
          "odd.json:1: there is no class \"OddSettings\""})
        EXPECT_NE(told.find(fault), std::string::npos) << fault << " in\n" << told;
    EXPECT_EQ(std::count(told.begin(), told.end(), '\n'), 5);
}
