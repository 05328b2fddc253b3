// Counts the adverts seen in a session, and says so with the event that ends it. The counts outlive a kill: the next
// start closes that session.
#pragma once

#include "game/services/analytics/Tracker.hpp"

class SessionAdvertsTracker : public ATracker
{
public:
    void Construct();

    void Populate(EventData& /*userProperties*/) const override {}
    void PopulateExtraEventData(const std::string& eventName, EventData& eventData) override;

private:
    enum Kind
    {
        Videos,
        Interstitials,
        Tokens
    };
    void Count(Kind kind, int amount);

    Needed<EventManager> _events;
    Needed<TrackerList> _trackers;
    Needed<Preferences> _preferences;
    int _counts[3] = {}; // since the game was started
};
