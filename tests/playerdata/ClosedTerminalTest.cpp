#include "engine/platform/ChildProgram.hpp"
#include "game/playerdata/save/PlayerDataService.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <csignal>
#include <gtest/gtest.h>

namespace
{
const std::filesystem::path Game = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "dustmere";

// It would play on unseen, and keep the save from whoever has a screen.
TEST(NoScreenTest, TheGameEnds)
{
    ExpectOnTerminal("There is no screen to open a window on.");
    const TemporaryFolder data;
    ::setenv("SDL_VIDEODRIVER", "x11", 1);
    const std::string screen = ::getenv("DISPLAY") ? ::getenv("DISPLAY") : "";
    ::setenv("DISPLAY", ":nowhere", 1);
    ChildProgram game(Game, {"--data=" + data.GetPath().string()});
    ::unsetenv("SDL_VIDEODRIVER");
    screen.empty() ? ::unsetenv("DISPLAY") : ::setenv("DISPLAY", screen.c_str(), 1);
    for (int look = 0; look < 60000 && !game.HasEnded(); ++look)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_TRUE(game.HasEnded());
}
} // namespace

TEST(ClosedTerminalTest, TheGameSavesBeforeItEnds)
{
    const TemporaryFolder data;
    ::setenv("SDL_VIDEODRIVER", "offscreen", 1); // a window all the same, which nobody sees
    ::setenv("ALSOFT_LOGLEVEL", "0", 1);         // without a loudspeaker
    std::signal(SIGHUP, SIG_DFL);                // which the game heeds, unless `nohup` started these tests
    const auto record = data / PlayerDataService::FileName;
    ChildProgram game(
        Game, {"--data", data.GetPath().string(), "--content", SOURCE_FOLDER "/content", "--scene", "PrairiesLevel"});
    while (!std::filesystem::exists(record) && !game.HasEnded())
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    ASSERT_TRUE(std::filesystem::remove(record));
    ::unsetenv("SDL_VIDEODRIVER");
    ::kill(game.GetProcess(), SIGHUP);
    while (!game.HasEnded())
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_TRUE(std::filesystem::exists(record));
}
