#include "engine/platform/ChildProgram.hpp"
#include "game/playerdata/save/PlayerDataService.hpp"
#include "tests/support/TemporaryFolder.hpp"

#include <csignal>
#include <gtest/gtest.h>

TEST(ClosedTerminalTest, TheGameSavesBeforeItEnds)
{
    const TemporaryFolder data;
    const auto record = data / PlayerDataService::FileName;
    const auto programs = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    ChildProgram game(programs / "dustmere", {"--data", data.GetPath().string(), "--content", SOURCE_FOLDER "/content",
                                              "--scene", "PrairiesLevel"});
    while (!std::filesystem::exists(record) && !game.HasEnded())
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    ASSERT_TRUE(std::filesystem::remove(record));
    ::kill(game.GetProcess(), SIGHUP);
    while (!game.HasEnded())
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_TRUE(std::filesystem::exists(record));
}
