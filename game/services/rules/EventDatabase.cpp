#include "game/services/rules/EventDatabase.hpp"

#include "engine/base/Json.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Text.hpp"
#include "engine/platform/Preferences.hpp"
#include "game/services/analytics/AnalyticsUserData.hpp"

#include <stdexcept>

namespace
{
struct SavedEvent
{
    std::string name;
    int registerCount = 0;
    std::int64_t lastRegister = 0;

    static void Describe(Fields<SavedEvent>& fields)
    {
        fields.Add<&SavedEvent::name>("m_name");
        fields.Add<&SavedEvent::registerCount>("m_registerCount");
        fields.Add<&SavedEvent::lastRegister>("m_lastRegister");
    }
};

struct SavedEvents
{
    std::vector<SavedEvent> list;

    static void Describe(Fields<SavedEvents>& fields) { fields.Add<&SavedEvents::list>("m_serializedMetaData"); }
};
} // namespace

std::string EventMetaData::ToText() const
{
    return "name = '" + name + "' | registerCount = '" + std::to_string(registerCount) + "' | lastRegister = '" +
           (lastRegister ? lastRegister->ToText() : "") + "'";
}

EventDatabase::EventDatabase(const std::string& id, Preferences& preferences, const ITimeProviderService& calendar)
    : _key("EVENT_DATABASE_" + id), _preferences(&preferences), _calendar(&calendar)
{
    if (Text::Trim(id).empty())
        throw std::invalid_argument("Please, pass in a valid id");
    Load();
}

void EventDatabase::Load()
{
    const std::string saved = _preferences->GetText(_key);
    if (saved.empty())
        return;
    SavedEvents events;
    Problems problems(_key);
    if (!FromJson(saved, events, problems))
    {
        Log::Warning("What is kept under \"{}\" could not be read; it begins anew.", _key);
        _preferences->SetText(_key + ".damaged", saved);
        return;
    }
    for (const SavedEvent& event : events.list)
        if (!Text::Trim(event.name).empty())
        {
            EventMetaData& open = Open(event.name);
            open.registerCount = event.registerCount;
            open.lastRegister = PackedDate{event.lastRegister}.Get();
        }
}

EventMetaData& EventDatabase::Open(const std::string& eventName)
{
    if (Text::Trim(eventName).empty())
        throw std::invalid_argument("The name of an event can't be null or empty");
    std::unique_ptr<EventMetaData>& event = _events[eventName];
    if (!event)
        event = std::make_unique<EventMetaData>(EventMetaData{eventName, 0, {}});
    return *event;
}

void EventDatabase::Register(const std::string& eventName)
{
    EventMetaData& event = Open(eventName);
    ++event.registerCount;
    event.lastRegister = GetNow();
    _isDirty = true;
}

std::vector<std::string> EventDatabase::GetAllRegisteredEvents() const
{
    std::vector<std::string> names;
    for (const auto& [name, event] : _events)
        if (event->HasBeenRegistered())
            names.push_back(name);
    return names;
}

void EventDatabase::ResetMetaData(const std::string& eventName)
{
    if (!_events.Contains(eventName))
        return;
    *_events[eventName] = {eventName, 0, {}};
    _isDirty = true;
}

void EventDatabase::ResetAllMetaData()
{
    for (const auto& [name, event] : _events)
        *event = {name, 0, {}};
    _preferences->Delete(_key);
    _isDirty = true;
}

void EventDatabase::Save()
{
    if (!std::exchange(_isDirty, false))
        return;
    SavedEvents events;
    for (const auto& [name, event] : _events)
        if (event->HasBeenRegistered())
            events.list.push_back({name, event->registerCount, PackedDate::From(*event->lastRegister).value});
    _preferences->SetText(_key, ToJson(events, Dialect::Record));
}

EventDatabase& EventDatabases::Get(const std::string& id)
{
    std::unique_ptr<EventDatabase>& database = _databases[id];
    if (!database)
        database = std::make_unique<EventDatabase>(id, *_preferences, *_calendar);
    return *database;
}
