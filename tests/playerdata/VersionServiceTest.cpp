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
