// The game without a window, played through a pipe.
#include "tools/drive/Dustmere.hpp"
#include "tools/drive/Scenario.hpp"

#include <cstdio>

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
                        "  --utc TIME      begins at that time, such as 2030-06-01T12:00:00Z\n\n%s\n%s",
                        ProgramOptions::Text, Driver::GetHelp().c_str(), ScenarioHelp);
            return 0;
        }
        return Play(MakeDustmere(options), files);
    }
    catch (const std::exception& error)
    {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
