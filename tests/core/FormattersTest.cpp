#include "game/core/format/CurrencyFormatter.hpp"

#include "engine/assets/SettingsAssets.hpp"
#include "engine/platform/DataFolder.hpp"
#include "engine/platform/Device.hpp"
#include "engine/platform/Preferences.hpp"
#include "game/core/format/TimeFormatter.hpp"
#include "game/core/localization/Localization.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

#include <limits>

TEST(Formatters, ShortenAmountsWithoutRoundingUp)
{
    const std::pair<std::int64_t, const char*> Cases[] = {
        {0, "0"},
        {999, "999"},
        {1000, "1K"},
        {1050, "1.05K"},
        {1500, "1.5K"},
        {1005, "1K"},
        {12000, "12K"},
        {12340, "12.3K"},
        {100999, "100K"},
        {999999, "999K"},
        {1500000, "1.5M"},
        {-1500, "-1.5K"},
        {999'999'999'999'999, "999T"},
        {1'000'000'000'000'000, "1aa"},
        {std::numeric_limits<std::int64_t>::min(), "-9.22ab"},
    };
    for (const auto& [amount, text] : Cases)
        EXPECT_EQ(ToShortenedCurrency(amount), text);
    EXPECT_EQ(WriteMoney(99'999), "99999");
    EXPECT_EQ(WriteMoney(100'000), "100K");
    EXPECT_EQ(WritePrice(28'000), "28K");
    EXPECT_EQ(WritePrice(28'970), "28970");
    EXPECT_EQ(WritePrice(9'000), "9000");
}

TEST(Formatters, WriteTimesAsTheirStyleWants)
{
    ExpectLog("Settings.json: cannot be read");
    TemporaryFolder folder;
    const FieldContext context;
    SettingsAssets settings(folder / "settings", context);
    Preferences preferences(folder / "preferences.json");
    DataFolder data(folder / "data");
    DesktopDevice device({"test", "1"});
    ByHand<Localization> texts(SOURCE_FOLDER "/content/texts");
    texts.Take(settings, preferences, device, data);
    texts.Initialize();
    ASSERT_TRUE(texts.SetLanguage("English"));

    const struct
    {
        double seconds;
        const char* countdown;
        const char* fixed;
    } Cases[] = {
        {0, "0s", ""},           {8.9999, "9s", "9s"},        {59, "59s", "59s"},
        {60, "1m0s", "1m"},      {3599, "59m59s", "59m59s"},  {3600, "1h0m0s", "1h"},
        {86400, "1d0h0m", "1d"}, {90061, "1d1h1m", "1d1h1m"},
    };
    for (const auto& [seconds, countdown, fixed] : Cases)
    {
        EXPECT_EQ(FormatTime(texts, seconds, TimeFormat::Countdown), countdown);
        EXPECT_EQ(FormatTime(texts, seconds, TimeFormat::Static), fixed);
    }
    EXPECT_EQ(FormatTime(texts, 90061, TimeFormat::Static, {.hasLongSuffixes = true, .hasSpaces = true, .maxParts = 4}),
              "1 d 1 h 1 min 1 s");
}
