// Whoever tells the statistics of something. A tracker raises its events, may add to those of others, and has
// properties of the player that go out with every event. Derive from Tracker<UserData>, whose record is kept on this
// device:
//
//     struct StoreUserData
//     {
//         static constexpr const char* Key = "…";
//         std::string playerPrefsKey = Key;
//         bool IsValid() const;
//         void Populate(EventData& properties) const;
//         static void Describe(Fields<StoreUserData>& fields);
//     };
//     class StoreTracker : public Tracker<StoreUserData>
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Json.hpp"
#include "engine/base/Log.hpp"
#include "engine/platform/Preferences.hpp"
#include "game/contracts/Tracking.hpp"

class ATracker : public Owner
{
public:
    virtual ~ATracker() = default;

    virtual int GetExecutionOrder() const { return 0; } // lower ones are asked first
    virtual void Populate(EventData& userProperties) const = 0;
    // Before any event leaves, whoever raised it.
    virtual void OnBeforeTrackEvent(const std::string& /*eventName*/) {}
    virtual void PopulateExtraEventData(const std::string& /*eventName*/, EventData& /*eventData*/) {}
    virtual void OnApplicationPause(bool /*isPaused*/) {}

    const SessionInterruptionToken& GetInterruptionToken() const { return _interruptionToken; }

protected:
    void Setup(EventManager& events) { _events = &events; }
    EventManager& GetEvents() const { return *_events; }
    void SetInterrupted(bool isInterrupted) { _interruptionToken.isActive = isInterrupted; }
    void TrackEvent(const std::string& name, const EventData& data,
                    ETrackingEndpoint endPoint = ETrackingEndpoint::AMPLITUDE) const
    {
        _events->Raise(TrackedEvent{name, data, endPoint});
    }
    void TrackProgressionEvent(EProgressionEvent event, const EventData& data) const
    {
        TrackEvent(std::string(NameOf(event)), data, ETrackingEndpoint::ADJUST);
    }

private:
    SessionInterruptionToken _interruptionToken;
    EventManager* _events = nullptr;
};

// The trackers that are there, in their order. They leave by themselves.
class TrackerList
{
public:
    void Add(ATracker& tracker)
    {
        const auto later = std::ranges::find_if(_trackers, [&](const Entry& known) {
            return !known.life.expired() && known.tracker->GetExecutionOrder() > tracker.GetExecutionOrder();
        });
        _trackers.insert(later, {tracker.GetLife(), &tracker});
    }
    template <class Call>
    void ForEach(Call call)
    {
        std::erase_if(_trackers, [](const Entry& known) { return known.life.expired(); });
        for (std::size_t i = 0; i < _trackers.size(); ++i)
            call(*_trackers[i].tracker);
    }

private:
    struct Entry
    {
        LifeRef life;
        ATracker* tracker;
    };
    std::vector<Entry> _trackers;
};

// The record of a tracker as it was saved, or a new one, which is saved at once. A text that cannot be read is kept
// beside it.
template <class UserData>
UserData LoadUserData(Preferences& preferences, const std::function<void(UserData&)>& fill = {})
{
    const std::string saved = preferences.GetText(UserData::Key);
    Problems problems(UserData::Key);
    UserData data;
    if (!saved.empty() && FromJson(saved, data, problems) && data.IsValid())
        return data;
    if (!saved.empty())
    {
        Log::Warning("What is kept under \"{}\" could not be used; it begins anew.", UserData::Key);
        preferences.SetText(std::string(UserData::Key) + ".damaged", saved);
    }
    data = UserData();
    if (fill)
        fill(data);
    preferences.SetText(UserData::Key, ToJson(data, Dialect::Record));
    return data;
}

template <class UserData>
class Tracker : public ATracker
{
public:
    void Populate(EventData& userProperties) const override { _userData.Populate(userProperties); }
    const UserData& GetUserData() const { return _userData; }

protected:
    void Setup(Preferences& preferences, EventManager& events, TrackerList& trackers,
               const std::function<void(UserData&)>& fill = {})
    {
        ATracker::Setup(events);
        _preferences = &preferences;
        _userData = LoadUserData<UserData>(preferences, fill);
        trackers.Add(*this);
    }
    UserData& Data() { return _userData; }
    void Save() { _preferences->SetText(UserData::Key, ToJson(_userData, Dialect::Record)); }

private:
    UserData _userData;
    Preferences* _preferences = nullptr;
};
