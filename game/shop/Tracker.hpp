// What the trackers of shop and adverts have in common: they tell of events, and keep counters of this device in the
// preferences, which go out with every event.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Json.hpp"
#include "engine/platform/Preferences.hpp"
#include "game/contracts/Tracking.hpp"

// `UserData` has a Key, a playerPrefsKey, IsValid and Describe.
template <class UserData>
class Tracker : public Owner
{
public:
    const UserData& GetUserData() const { return _userData; }
    const SessionInterruptionToken& GetInterruptionToken() const { return _interruptionToken; }

protected:
    void Setup(Preferences& preferences, EventManager& events)
    {
        _preferences = &preferences;
        _events = &events;
        Problems problems;
        UserData saved;
        if (FromJson(preferences.GetText(UserData::Key, "{}"), saved, problems) && saved.IsValid())
            _userData = saved;
    }

    UserData& Data() { return _userData; }
    void Save() { _preferences->SetText(UserData::Key, ToJson(_userData, Dialect::Record)); }
    void SetInterrupted(bool isInterrupted) { _interruptionToken.isActive = isInterrupted; }

    void TrackEvent(const std::string& name, const EventData& data, ETrackingEndpoint endPoint) const
    {
        _events->Raise(TrackedEvent{name, data, endPoint});
    }
    EventManager& GetEvents() const { return *_events; }

private:
    UserData _userData;
    SessionInterruptionToken _interruptionToken;
    Preferences* _preferences = nullptr;
    EventManager* _events = nullptr;
};
