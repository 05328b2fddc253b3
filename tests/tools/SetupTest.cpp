// tools/setup on machines that lack something: it says what, at once.
#include "tests/support/TemporaryFolder.hpp"

#include <cstdio>
#include <fstream>
#include <gtest/gtest.h>

namespace
{
// Runs the command in a shell and returns what it prints, errors included, with the exit code in
// brackets at the end. pclose gives a wait status that holds the code in its second byte: exit 1
// comes back as 256, and 256 >> 8 makes "(1)".
std::string ReadAnswer(const std::string& command)
{
    std::string said;
    FILE* const output = ::popen((command + " 2>&1").c_str(), "r");
    for (int letter = std::fgetc(output); letter != EOF; letter = std::fgetc(output))
        said += static_cast<char>(letter);
    return said + "(" + std::to_string(::pclose(output) >> 8) + ")";
}
} // namespace

TEST(Setup, SaysWhatAMachineLacks)
{
    const struct
    {
        const char* what;
        // Each name becomes a script in the folder that is searched first. An empty body succeeds
        // at once, so sleep takes no time.
        std::map<std::string, std::string> programs;
        // When this is empty the folder is the whole PATH, and a program that is not listed, such
        // as apt-get, cannot be found.
        const char* morePrograms; // the machine's own
        const char* told;
    } cases[] = {
        {"no Debian", {{"dirname", "echo tools"}}, "", "no apt-get"},
        {"no network",
         {{"dpkg-query", "exit 1"},
          {"id", "echo 0"},
          {"sleep", ""},
          {"apt-get", "echo \"Temporary failure resolving 'deb.debian.org'\"; exit 100"}},
         ":/usr/bin:/bin",
         "no network"},
        {"an old compiler",
         {{"dpkg-query", "printf installed"}, {"c++", "echo '__clang_major__ 10'"}},
         ":/usr/bin:/bin",
         "g++ 12 or clang 16"},
    };
    for (const auto& [what, programs, morePrograms, told] : cases)
    {
        const TemporaryFolder folder;
        for (const auto& [name, script] : programs)
        {
            // The stream is a temporary and closes at the end of this statement, before the script
            // is run.
            std::ofstream(folder / name) << "#!/bin/sh\n" << script << "\n";
            std::filesystem::permissions(folder / name, std::filesystem::perms::owner_all);
        }
        // bash is called by its full path, since in the first case PATH does not lead to it.
        const std::string said = ReadAnswer("cd " SOURCE_FOLDER "; env -u CXX PATH=" + folder.GetPath().string() +
                                            morePrograms + " /bin/bash tools/setup");
        EXPECT_NE(said.find(told), std::string::npos) << what << ": " << said;
        EXPECT_EQ(said.find("try 2"), std::string::npos) << what << ": " << said;
        EXPECT_TRUE(said.ends_with("(1)")) << what << ": " << said;
    }
}
