// The game without a window, played through a pipe.
#include "tools/drive/Driver.hpp"
#include "tools/drive/Scenario.hpp"

#include <cstdio>
#include <iostream>

namespace
{
int Converse(const ProgramOptions& options)
{
    Driver driver(options);
    for (std::string line; !driver.HasQuit() && std::getline(std::cin, line);)
        std::cout << driver.Do(line) << std::endl;
    if (!driver.HasQuit())
        driver.Do("quit");
    return 0;
}

int PlayAll(const std::vector<std::string>& files, const ProgramOptions& options)
{
    int failed = 0;
    for (const std::string& file : files)
    {
        const bool isRight = PlayScenario(file, options);
        std::printf("%s %s\n", isRight ? "played" : "FAILED", file.c_str());
        failed += !isRight;
    }
    return failed ? 1 : 0;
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
        return files.empty() ? Converse(options) : PlayAll(files, options);
    }
    catch (const std::exception& error)
    {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
