// A language that the game speaks.
#pragma once

#include <string>

template <class Record>
class Fields;

struct Language
{
    std::string id = "none";   // "en"
    std::string name = "None"; // as shown, and the name of the file with its texts
    std::string osxLocale = "none";

    static void Describe(Fields<Language>& fields);
};
