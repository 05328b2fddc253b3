#include "game/playerdata/save/VersionService.hpp"

#include "engine/base/Text.hpp"
#include "game/app/ProgramOptions.hpp"

#include <gtest/gtest.h>

TEST(Versions, BecomeNumbersThatGrow)
{
    const std::pair<const char*, int> Cases[] = {
        {"1.2.3", 10203}, {"0.27.0", 2700}, {"10.0.0", 100000}, {"1.2.3.4", 10207}, {"2", 20000},
    };
    for (const auto& [version, code] : Cases)
        EXPECT_EQ(VersionService::FormatToVersionCode(version), code) << version;
    for (const char* version : {"", "1..2", "1.2b"})
        EXPECT_THROW(VersionService::FormatToVersionCode(version), std::invalid_argument) << version;
}

// 0.1.100 would be the same number as 0.2.0, and records would be taken for those of another version.
TEST(Versions, OfThisGameHasNoPartThatRunsIntoTheNext)
{
    char program[] = "dustmere";
    char* arguments[] = {program};
    std::vector<std::string> others;
    const std::string version = ProgramOptions::Read(1, arguments, others).engine.product.version;
    const auto parts = Text::Split(version, '.');
    EXPECT_LE(parts.size(), 3u);
    for (std::size_t i = 1; i < parts.size(); ++i)
        EXPECT_LT(Text::ToInteger(parts[i]).value_or(100), 100) << version;
}

TEST(ProgramOptions, AreReadInBothFormsAndRefusedIfUnknown)
{
    const auto read = [](std::vector<std::string> words, std::vector<std::string>& others) {
        words.insert(words.begin(), "dustmere");
        std::vector<char*> arguments;
        for (std::string& word : words)
            arguments.push_back(word.data());
        return ProgramOptions::Read(static_cast<int>(words.size()), arguments.data(), others);
    };
    std::vector<std::string> others;
    const ProgramOptions options = read({"--data=/a=b", "--size", "800x600", "-h", "ride.txt"}, others);
    EXPECT_EQ(options.engine.data, "/a=b");
    EXPECT_EQ(options.engine.display.height, 600);
    EXPECT_TRUE(options.wantsHelp);
    EXPECT_EQ(others, std::vector<std::string>{"ride.txt"});
    for (const char* wrong : {"--dta=x", "-x", "--help=now", "--data", "--size=8x"})
        EXPECT_THROW(read({wrong}, others), std::invalid_argument) << wrong;
}
