// The game as players start it, and once more with the tools of testers.
#include "engine/platform/CrashNotes.hpp"
#include "engine/render/Window.hpp"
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

// Who types options reads the terminal; a player may have none.
int Fail(const std::exception& error, bool isForPlayer)
{
    std::fprintf(stderr, "%s\n", error.what());
    if (isForPlayer)
        Window::ShowFault("Dustmere", error.what());
    return 1;
}
} // namespace

int main(int count, char** arguments)
{
    bool isStarted = false;
    try
    {
        std::vector<std::string> others;
        const ProgramOptions options = ProgramOptions::Read(count, arguments, others);
        if (!others.empty())
            throw std::invalid_argument("Dustmere does not know what to do with \"" + others.front() +
                                        "\". See --help.");
        if (options.wantsHelp)
            std::printf("dustmere [OPTIONS]\n%s", ProgramOptions::Text);
        else if (options.wantsVersion)
            std::printf("%s %s\n", options.engine.product.name.c_str(), options.engine.product.version.c_str());
        else
        {
            isStarted = true;
            return Play(options);
        }
        return 0;
    }
    catch (const std::exception& error)
    {
        return Fail(error, isStarted);
    }
}
