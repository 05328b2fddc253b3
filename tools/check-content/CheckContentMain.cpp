#include "tools/check-content/Topics.hpp"

#include <iostream>

namespace
{
constexpr const char* Help = "check-content [DIR]   reads all content and says what is wrong with it, each fault with\n"
                             "                      its file, line and key. DIR is \"content\" if it is not given.\n";
}

int main(int count, char** arguments)
{
    const std::string folder = count > 1 ? arguments[1] : "content";
    if (folder.starts_with("-") || count > 2)
    {
        std::cout << Help;
        return folder == "--help" ? 0 : 1;
    }
    if (!std::filesystem::is_directory(folder))
    {
        std::cerr << "There is no folder \"" << folder << "\".\n" << Help;
        return 1;
    }
    Content content(folder);
    // All else hangs on the tables, and would find a hundred faults for one of theirs.
    if (!content.GetProblems().HasErrors())
        for (const auto check : AllChecks)
            check(content);

    const Problems& problems = content.GetProblems();
    for (Problem problem : problems)
    {
        if (std::filesystem::exists(std::filesystem::path(folder) / problem.file))
            problem.file = (std::filesystem::path(folder) / problem.file).string(); // an editor can jump there
        std::cout << problem.ToText() << "\n";
    }
    for (const std::string& reminder : content.GetReminders())
        std::cout << "before this is published: " << reminder << "\n";
    return problems.IsEmpty() ? 0 : 1;
}
