// The game as players start it, and once more with the tools of testers.
#include "engine/platform/CrashNotes.hpp"
#include "game/app/ProgramOptions.hpp"
#ifdef FOR_TESTERS
#include "game/debug/DebugTools.hpp"
#endif

#include <cstdio>

namespace
{
int Play(ProgramOptions options)
{
#ifdef FOR_TESTERS
    AddDebugTools(options.game);
#endif
    Engine engine(options.engine);
    CrashNotes::WriteTo(options.engine.data / "crash.txt");
    StartGame(engine, options.game);
    while (engine.RunFrame())
        engine.Draw();
    return 0;
}
} // namespace

int main(int count, char** arguments)
{
    try
    {
        std::vector<std::string> others;
        const ProgramOptions options = ProgramOptions::Read(count, arguments, others);
        if (!others.empty())
            throw std::invalid_argument("Dustmere does not know \"" + others.front() + "\". See --help.");
        if (options.wantsHelp)
        {
            std::printf("dustmere [OPTIONS]\n%s", ProgramOptions::Text);
            return 0;
        }
        return Play(options);
    }
    catch (const std::exception& error)
    {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
