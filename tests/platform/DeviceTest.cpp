#include "engine/platform/Device.hpp"

#include "engine/platform/Files.hpp"
#include "engine/platform/Guid.hpp"

#include <algorithm>
#include <gtest/gtest.h>
#include <regex>
#include <set>

TEST(Device, NamesTheSystemsLanguageInEnglish)
{
    const std::pair<const char*, const char*> cases[] = {
        {"fr_CA", "French"},
        {"en", "English"},
        {"en_", "English"},
        {"zh_TW", "ChineseTraditional"},
        {"zh_CN", "ChineseSimplified"},
        {"nb_NO", "Norwegian"},
        {"pt-BR", "Portuguese"},
        {"fil_PH", "Unknown"},
        {"", "Unknown"},
    };
    for (const auto& [locale, name] : cases)
        EXPECT_EQ(DesktopDevice::LanguageName(locale), name) << locale;
}

TEST(Device, ItsIdIsItsOwnForEachGameAndTellsNothingOfTheMachine)
{
    const DesktopDevice device({"Dustmere", "1"}), updated({"Dustmere", "2"}), other({"Another", "1"});
    const FileRead machine = Files::Read("/etc/machine-id");
    if (!machine.IsFound())
        GTEST_SKIP() << "this machine has no id";
    EXPECT_TRUE(std::regex_match(device.GetUniqueId(), std::regex("[0-9a-f]{32}")));
    EXPECT_EQ(device.GetUniqueId(), updated.GetUniqueId());
    EXPECT_NE(device.GetUniqueId(), other.GetUniqueId());
    EXPECT_EQ(machine.content.find(device.GetUniqueId()), std::string::npos);
}

TEST(Device, GuidsHaveTheirFormAndNeverRepeat)
{
    const std::regex form("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}");
    std::set<std::string> drawn;
    for (int i = 0; i < 1000; ++i)
        drawn.insert(NewGuid());
    EXPECT_EQ(drawn.size(), 1000u);
    EXPECT_TRUE(std::ranges::all_of(drawn, [&](const std::string& guid) { return std::regex_match(guid, form); }));
}
