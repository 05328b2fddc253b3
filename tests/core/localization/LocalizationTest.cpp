#include "game/core/localization/Localization.hpp"

#include "engine/assets/SettingsAssets.hpp"
#include "engine/platform/DataFolder.hpp"
#include "engine/platform/Device.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "engine/scene/World.hpp"
#include "engine/text/Fonts.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/UiTypes.hpp"
#include "game/core/localization/LocalizationTypes.hpp"
#include "game/core/localization/LocalizedText.hpp"
#include "game/core/localization/QuotedValues.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

namespace
{
struct Phone : DesktopDevice
{
    Phone() : DesktopDevice({"test", "1"}) {}
    std::string GetSystemLanguage() const override { return language; }
    std::string language = "Unknown";
};

struct LocalizationTest : testing::Test
{
    LocalizationTest()
    {
        AddUiTypes(types);
        AddLocalizationTypes(types, classes);
        Write("settings/Localization/Settings.json",
              R"({"type": "LocalizationSettings", "remoteLocalizationKey": "7"})");
        Write("texts/languages.json",
              R"([{"id": "zt", "name": "Chinese Traditional"}, {"id": "en", "name": "English"},
                  {"id": "zh", "name": "Chinese"}, {"id": "tlh", "name": "Klingon"}])");
        Write("texts/texts.txt", "// Of cows\n"
                                 "HERD\n"
                                 "    en: %count% cows\n"
                                 "    zh: 牛\n"
                                 "    zt: 牛群\n"
                                 "BAG\n"
                                 "    en: {1} of {0} {kinds}\n"
                                 "    zh: 袋\n"
                                 "    zt: 包\n");
    }
    void Write(const std::string& name, const std::string& text) { ASSERT_FALSE(Files::Replace(folder / name, text)); }
    std::unique_ptr<ByHand<Localization>> Start()
    {
        auto texts = std::make_unique<ByHand<Localization>>(folder / "texts");
        texts->Take(settings, preferences, phone, data);
        texts->Initialize();
        return texts;
    }

    TemporaryFolder folder;
    ComponentTypes types;
    ClassRegistry classes;
    FieldContext context{classes};
    SettingsAssets settings{folder / "settings", context};
    Preferences preferences{folder / "preferences.json"};
    DataFolder data{folder / "data"};
    Phone phone;
};
} // namespace

TEST(QuotedValues, OnlyWhatStandsInQuotesCounts)
{
    using Values = std::vector<std::string>;
    for (const auto& [text, values] : {std::pair(R"(KEY = "a""b", "c")", Values{"a\"b", "c"}),
                                       std::pair("\"two\nlines, one comma\"", Values{"two\nlines, one comma"}),
                                       std::pair(R"("" """")", Values{"", "\""}), std::pair("nothing", Values{}),
                                       std::pair(R"("done" "never clo)", Values{"done", "never clo"})})
        EXPECT_EQ(ReadQuotedValues(text), values) << text;
}

TEST_F(LocalizationTest, SpeaksTheLanguageOfThePlayerElseOfTheDevice)
{
    EXPECT_EQ(Start()->GetLanguage().name, "English") << "where the device's own is not spoken";
    preferences.Delete("Localization/Language");
    phone.language = "ChineseTraditional";
    EXPECT_EQ(Start()->GetLanguage().name, "Chinese Traditional");
    phone.language = "English";
    EXPECT_EQ(Start()->GetLanguage().name, "Chinese Traditional") << "once chosen it stays";
}

TEST_F(LocalizationTest, SwitchesAtOnceAndOnlyToWhatItCanRead)
{
    const auto texts = Start();
    int notices = 0;
    texts->changed.Listen(*texts, [&] { ++notices; });
    EXPECT_TRUE(texts->SetLanguage("chinese")) << "the one of that very name, not the first that contains it";
    EXPECT_EQ(texts->GetLanguage().name, "Chinese");
    EXPECT_EQ(texts->Get("HERD"), "牛");
    EXPECT_EQ(texts->Get("BAG"), "袋");
    EXPECT_EQ(texts->Get("UNKNOWN"), "UNKNOWN");
    EXPECT_EQ(notices, 1);

    EXPECT_FALSE(texts->SetLanguage("Klingon")) << "it has no texts";
    EXPECT_FALSE(texts->SetLanguage("Latin"));
    EXPECT_EQ(texts->GetLanguage().name, "Chinese");
    EXPECT_EQ(preferences.GetText("Localization/Language"), "Chinese");
    EXPECT_EQ(notices, 1);
}

TEST_F(LocalizationTest, ASlipSpoilsNoOtherText)
{
    Write("texts/texts.txt", "HERD\n    en: say \"cows\r\nBAG\n    en bag\n\n\tde:\nROPE\n\ten: a: rope");
    const auto texts = Start();
    EXPECT_EQ(texts->Get("HERD"), "say \"cows");
    EXPECT_EQ(texts->Get("BAG"), "BAG") << "a text that is missing shows its key";
    EXPECT_EQ(texts->Get("ROPE"), "a: rope");
}

TEST_F(LocalizationTest, FillsVariablesAndArguments)
{
    const auto texts = Start();
    EXPECT_EQ(texts->Get("HERD"), "count cows");
    texts->SetVariable("count", "5");
    EXPECT_EQ(texts->Get("HERD"), "5 cows");
    texts->SetLanguage("Chinese");
    texts->SetLanguage("English");
    EXPECT_EQ(texts->Get("HERD"), "5 cows");
    EXPECT_EQ(texts->Format("BAG", {"9", "{0}"}), "{0} of 9 {kinds}");

    texts->StartDebugMode(LocalizationDebugMode::LONGEST);
    EXPECT_EQ(texts->Get("HERD"), "5 cows");
    texts->StartDebugMode(LocalizationDebugMode::IDENTIFIERS);
    EXPECT_EQ(texts->Get("HERD"), "HERD");
    texts->StopDebugMode();
    EXPECT_EQ(texts->Get("HERD"), "5 cows");
}

TEST_F(LocalizationTest, TakesDownloadedTextsOnlyIfTheyBelongToIt)
{
    ExpectLog("The downloaded English has 1 texts for 2 keys");
    Write("data/Localization/English.txt", R"("new cows" "new bag")");
    preferences.SetText("LocalizationModule_SavedId", "6");
    EXPECT_EQ(Start()->Get("BAG"), "{1} of {0} {kinds}");
    preferences.SetText("LocalizationModule_SavedId", "7");
    EXPECT_EQ(Start()->Get("BAG"), "new bag");
    Write("data/Localization/English.txt", R"("half a h)");
    EXPECT_EQ(Start()->Get("BAG"), "{1} of {0} {kinds}") << "nobody knows which texts are lost";
}

// The text is in the language of the moment, also if that changed while it was hidden.
TEST_F(LocalizationTest, TextsOnScreenFollowTheLanguage)
{
    const auto texts = Start();
    Scope scope;
    AtlasPages pages;
    Sprites sprites(pages, folder / "art");
    scope.BindExisting<Localization>(*texts);
    scope.BindExisting(pages);
    scope.BindExisting(sprites);
    scope.Bind<Fonts>();
    scope.Bind<UiScreen>();
    scope.Compose();
    World world(types);
    world.AddScene("Test", scope);

    GameObject& object = world.Create("Label");
    LocalizedText& label = object.Add<LocalizedText>();
    label.SetKey("HERD");
    EXPECT_EQ(object.Get<UiText>().GetText(), "count cows");
    texts->SetLanguage("Chinese");
    EXPECT_EQ(object.Get<UiText>().GetText(), "牛");
    object.SetActive(false);
    texts->SetLanguage("English");
    object.SetActive(true);
    EXPECT_EQ(object.Get<UiText>().GetText(), "count cows");
    world.Clear();
}
