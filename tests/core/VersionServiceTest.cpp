#include "game/core/start/VersionService.hpp"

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
