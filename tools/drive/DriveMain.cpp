// The game without a window, played through a pipe.
#include "engine/scene/Scenes.hpp"
#include "game/app/GameTypes.hpp"
#include "game/app/ProgramOptions.hpp"
#include "tools/drive/Scenario.hpp"

#include <cstdio>

namespace
{
Program MakeDustmere(const ProgramOptions& options)
{
    return {options.engine, options.utc, [game = options.game](Engine& engine) {
                AddGameTypes(engine.GetTypes(), engine.GetClasses());
                ComposeApplication(engine.GetScope(), game);
                SetCompositions(engine.GetScope().Get<Scenes>());
                engine.Start();
                StartGame(engine.GetScope(), game);
            }};
}
} // namespace

int main(int count, char** arguments)
{
    try
    {
        std::vector<std::string> files;
        const ProgramOptions options = ProgramOptions::Read(count, arguments, files);
        if (options.wantsHelp)
        {
            std::printf("drive [OPTIONS]               takes commands, answers each with a line of JSON\n"
                        "drive [OPTIONS] SCENARIO...   plays files of commands and checks their expectations\n%s"
                        "  --utc TIME      begins at that time, such as 2030-06-01T12:00:00Z\n\n%s",
                        ProgramOptions::Text, Driver::Help);
            return 0;
        }
        for (const std::string& file : files)
            if (file.starts_with("--"))
                throw std::invalid_argument("drive does not know \"" + file + "\". See --help.");
        return Play(MakeDustmere(options), files);
    }
    catch (const std::exception& error)
    {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
