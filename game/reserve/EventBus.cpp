#include "game/reserve/EventBus.hpp"

std::string EventBus::GetMetaDataName(std::type_index type, const std::string& eventName)
{
    return eventName.empty() ? ClassName(type) : ClassName(type) + " " + eventName;
}

void EventBus::Count(std::type_index type, const std::string& eventName)
{
    if (!_database)
        return;
    _database->Register(GetMetaDataName(type, eventName));
    _database->Save();
}

void EventBus::RunQueue()
{
    if (_isSending)
        return;
    _isSending = true;
    while (!_queue.empty())
    {
        const auto deliver = std::move(_queue.front());
        _queue.pop_front();
        deliver();
    }
    _isSending = false;
}
