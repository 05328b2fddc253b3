// How often something has happened on this device, and when last: the memory of rules that say what may come when. A
// name is any word of the one who counts.
//
//     EventDatabase& history = databases.Get("RATE ME MODULE");   // the same for all who say that id
//     history.Register("LEVEL_UP");
//     history.Save();
#pragma once

#include "engine/base/OrderedMap.hpp"
#include "engine/base/Owner.hpp"
#include "engine/base/TimeProviderService.hpp"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class Preferences;

struct EventMetaData
{
    std::string name;
    int registerCount = 0;
    std::optional<DateTime> lastRegister; // UTC; empty as long as it has not happened

    bool HasBeenRegistered() const { return registerCount > 0; }
    std::string ToText() const;
};

class EventDatabase
{
public:
    // Throws for an id without a letter, as the calls below do for such a name.
    EventDatabase(const std::string& id, Preferences& preferences, const ITimeProviderService& calendar);

    void Register(const std::string& eventName);
    // Of one that never happened, too. Good for as long as this lives, and always up to date.
    const EventMetaData& GetMetaData(const std::string& eventName) { return Open(eventName); }
    // In the order in which they were first asked for.
    std::vector<std::string> GetAllRegisteredEvents() const;
    DateTime GetNow() const { return _calendar->GetCurrentDateTimeUtc(); }

    void ResetMetaData(const std::string& eventName);
    void ResetAllMetaData();
    // Keeps what has changed. Whoever registers says when.
    void Save();

private:
    EventMetaData& Open(const std::string& eventName);
    void Load();

    const std::string _key;
    OrderedMap<std::string, std::unique_ptr<EventMetaData>> _events;
    bool _isDirty = true;
    Preferences* _preferences;
    const ITimeProviderService* _calendar;
};

class EventDatabases : public Owner
{
public:
    EventDatabase& Get(const std::string& id);

private:
    std::map<std::string, std::unique_ptr<EventDatabase>> _databases;
    Needed<Preferences> _preferences;
    Needed<const ITimeProviderService> _calendar;
};
