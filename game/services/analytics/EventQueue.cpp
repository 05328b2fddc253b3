#include "game/services/analytics/EventQueue.hpp"

#include "engine/base/Json.hpp"
#include "engine/base/Log.hpp"

namespace
{
constexpr const char* AbsentValue = "__ANALYTICS_MODULE_NULL_VALUE";

struct QueueFile
{
    std::vector<QueuedEvent> events;
    static void Describe(Fields<QueueFile>& fields) { fields.Add<&QueueFile::events>("m_data"); }
};

void Split(const EventData& data, std::vector<std::string>& keys, std::vector<std::string>& values)
{
    for (const auto& [key, value] : data)
    {
        keys.push_back(key);
        values.push_back(ToQueuedText(value));
    }
}

bool Join(const std::vector<std::string>& keys, const std::vector<std::string>& values, EventData& data)
{
    if (keys.size() != values.size())
        return false;
    for (std::size_t i = 0; i < keys.size(); ++i)
        data[keys[i]] = FromQueuedText(values[i]);
    return true;
}
} // namespace

std::string ToQueuedText(const EventValue& value)
{
    return std::holds_alternative<std::monostate>(value) ? AbsentValue : ToText(value);
}

EventValue FromQueuedText(const std::string& text)
{
    return text == AbsentValue ? EventValue() : EventValue(text);
}

QueuedEvent QueuedEvent::From(const TrackedEvent& event, const EventData& user)
{
    QueuedEvent queued;
    queued.eventName = event.eventName;
    queued.endPoint = static_cast<int>(event.endPoint);
    Split(event.eventData, queued.eventDataKeys, queued.eventDataValues);
    Split(user, queued.userDataKeys, queued.userDataValues);
    return queued;
}

bool QueuedEvent::Restore(TrackedEvent& event, EventData& user) const
{
    event.eventName = eventName;
    event.endPoint = static_cast<ETrackingEndpoint>(endPoint);
    return Join(eventDataKeys, eventDataValues, event.eventData) && Join(userDataKeys, userDataValues, user);
}

void QueuedEvent::Describe(Fields<QueuedEvent>& fields)
{
    fields.Add<&QueuedEvent::eventName>("eventName");
    fields.Add<&QueuedEvent::eventDataKeys>("m_eventDataKeys").Alias("eventDataKeys");
    fields.Add<&QueuedEvent::eventDataValues>("m_eventDataValues").Alias("eventDataValues");
    fields.Add<&QueuedEvent::userDataKeys>("m_userDataKeys").Alias("userDataKeys");
    fields.Add<&QueuedEvent::userDataValues>("m_userDataValues").Alias("userDataValues");
    fields.Add<&QueuedEvent::endPoint>("endPoint");
}

void EventQueue::Load()
{
    QueueFile saved;
    _file.Read([&saved](const std::string& text) {
        Problems problems;
        saved = {};
        return FromJson(text, saved, problems);
    });
    for (QueuedEvent& event : saved.events)
        Enter(std::move(event));
    _saved = _changes;
}

void EventQueue::Enter(QueuedEvent event)
{
    std::string json = ToJson(event, Dialect::Record);
    _waiting.push_back({std::move(event), std::move(json)});
    ++_changes;
}

void EventQueue::Add(const TrackedEvent& event, const EventData& user)
{
    Enter(QueuedEvent::From(event, user));
}

QueuedEvent EventQueue::TakeOldest()
{
    QueuedEvent oldest = std::move(_waiting.front().event);
    _waiting.pop_front();
    ++_changes;
    return oldest;
}

std::string EventQueue::ToText() const
{
    std::string text = "{\"m_data\":[";
    for (const char* separator = ""; const Entry& entry : _waiting)
    {
        text += separator + entry.json;
        separator = ",";
    }
    return text + "]}";
}

void EventQueue::Save()
{
    if (_saved == _changes)
        return;
    _saved = _changes;
    _file.Save(*_worker, *this, _changes, ToText()).Catch(*this, [this](const std::exception_ptr& error) {
        Report(ErrorText(error));
    });
}

void EventQueue::SaveNow()
{
    if (_saved == _changes)
        return;
    _saved = _changes;
    Report(_file.SaveNow(_changes, ToText()));
}

// Once: a full disk stays full.
void EventQueue::Report(const Failure& failure)
{
    if (failure && !std::exchange(_hasFailed, true))
        Log::Warning("Events that wait are not saved: {}", *failure);
}
