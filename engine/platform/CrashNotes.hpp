// What a crash or bug report says besides where it happened: who played, what was loaded. Set by whoever knows it.
#pragma once

#include <map>
#include <string>

class CrashNotes
{
public:
    void Set(const std::string& name, std::string value) { _notes[name] = std::move(value); }
    const std::map<std::string, std::string>& GetAll() const { return _notes; }

private:
    std::map<std::string, std::string> _notes;
};
