// What a crash leaves behind for whoever looks for its cause: who played, with what version, and the last lines of the
// log. Whoever knows something worth a note says it here.
#pragma once

#include <filesystem>
#include <string>

class CrashNotes
{
public:
    void Set(const std::string& name, const std::string& value);
    // "Name: value", a line each.
    std::string GetText() const;

    // From now on a crash writes the notes into that file. The report before it stays there until then.
    static void WriteTo(const std::filesystem::path& file);
};
