// Shows in the log what is told for the statistics.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Log.hpp"
#include "game/contracts/Tracking.hpp"

class TrackingLog : public Owner
{
public:
    void Construct(EventManager& events) { events.AddListener<&TrackingLog::OnEvent>(this); }

private:
    void OnEvent(const TrackedEvent& event)
    {
        std::string text = event.eventName + " to " + std::string(NameOf(event.endPoint));
        for (const auto& [name, value] : event.eventData)
            text += ", " + name + ": " + ToText(value);
        Log::Info("{}", text);
    }
};
