// The small things that are kept between runs, by name: switches, choices, marks.
//
// A change is in force at once and on the disk soon after: written off the main thread, all changes of a frame
// together. Flush writes it now, for what must not be lost; going to the background and the end of the game do the
// same.
#pragma once

#include "engine/base/Owner.hpp"
#include "engine/base/Scope.hpp"
#include "engine/platform/SavedFile.hpp"

#include <cstdint>
#include <map>
#include <variant>

class Preferences : public Owner
{
public:
    explicit Preferences(std::filesystem::path file, FileRights rights = FileRights::Shared);

    void Tick();
    void OnApplication(ApplicationNotice notice);
    void Dispose();

    bool Has(const std::string& name) const { return _values.contains(name); }
    // The default also for a value of the other kind.
    std::string GetText(const std::string& name, std::string otherwise = {}) const;
    std::int64_t GetInteger(const std::string& name, std::int64_t otherwise = 0) const;

    void SetText(const std::string& name, std::string value) { Set(name, std::move(value)); }
    void SetInteger(const std::string& name, std::int64_t value) { Set(name, value); }
    void Delete(const std::string& name);

    Failure Flush();

private:
    using Value = std::variant<std::int64_t, std::string>;

    void Set(const std::string& name, Value value);
    bool Read(const std::string& text);
    std::string ToText() const;
    void Report(const Failure& failure);

    std::map<std::string, Value> _values;
    std::uint64_t _version = 0; // counts the changes
    std::uint64_t _handedOver = 0;
    bool _hasFailed = false;
    SavedFile _file;
    Needed<Worker> _worker;
};

// What nobody but the player may learn: tokens, the id of the device. A file of its own that only its owner can read.
class Secrets : public Preferences
{
public:
    explicit Secrets(std::filesystem::path file) : Preferences(std::move(file), FileRights::OwnerOnly) {}
};
