// Remembers which variant of the balance the player has, and says it with every event.
#pragma once

#include "game/services/analytics/Tracker.hpp"

struct GameConfigurationUserData
{
    static constexpr const char* Key = "GameConfigurationModule_Analytics_UserData";

    std::string playerPrefsKey = Key;
    std::string config = "UNDEFINED"; // before the first balance is there

    bool IsValid() const { return !config.empty(); }
    void Populate(EventData& properties) const { properties["config"] = config; }
    static void Describe(Fields<GameConfigurationUserData>& fields);
};

class GameConfigurationTracker : public Tracker<GameConfigurationUserData>
{
public:
    void Construct() { Setup(*_preferences, *_events, *_trackers); }

    void SetCurrentConfig(const std::string& variant);
    std::string GetCurrentConfig() const { return GetUserData().config; }

private:
    Needed<Preferences> _preferences;
    Needed<EventManager> _events;
    Needed<TrackerList> _trackers;
};
