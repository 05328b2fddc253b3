// check-content [DIR]: reads all content and says what is wrong with it, each fault with its file, line and key.
#include "tools/check-content/Topics.hpp"

#include <iostream>

int main(int count, char** arguments)
{
    Content content(count > 1 ? arguments[1] : "content");
    for (const auto check : {CheckReferences, CheckRows, CheckJourney, CheckTexts, CheckArt, CheckObjects})
        check(content);

    const Problems& problems = content.GetProblems();
    std::cout << problems.ToText();
    for (const auto& [kind, names] : content.GetMissing())
        std::cout << "still to be made: " << names.size() << " " << kind << ", such as " << *names.begin() << "\n";
    return problems.IsEmpty() ? 0 : 1;
}
