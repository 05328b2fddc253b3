// Says with every event whether adverts may know the player.
#pragma once

#include "game/services/analytics/Tracker.hpp"
#include "game/services/consent/AdvertisingIdentifier.hpp"

class UserConsentTracker : public ATracker
{
public:
    void Construct()
    {
        Setup(*_events);
        _trackers->Add(*this);
    }
    void Populate(EventData& userProperties) const override
    {
        userProperties["ads_personalized"] = _consent->MayPersonalise();
        userProperties["isLAT"] = _identifier->IsTrackingAllowed(); // those who count it know it this way round
    }

private:
    Needed<EventManager> _events;
    Needed<TrackerList> _trackers;
    Needed<const UserConsentModule> _consent;
    Needed<const AdvertisingIdentifier> _identifier;
};
