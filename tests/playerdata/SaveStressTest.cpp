#include "engine/platform/ChildProgram.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

TEST(SaveStressTest, KilledAtSavingItLosesNothing)
{
    const auto program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "save-stress";
    ChildProgram stress(program, {"40"});
    EXPECT_THAT(stress.ReadLine(), testing::MatchesRegex("40 kills, .*, none lost\\. [1-9][0-9]* packs paid, .*"));
}
