// A language that the game speaks.
#pragma once

#include <string>

template <class Record>
class Fields;

struct Language
{
    std::string id = "none";   // "en", which stands before its texts
    std::string name = "None"; // as shown, and as remembered
    std::string osxLocale = "none";

    static void Describe(Fields<Language>& fields);
};
