// Says with every event whether adverts may know the player.
#pragma once

#include "game/services/analytics/Tracker.hpp"
#include "game/services/consent/AdvertisingIdentifier.hpp"

class UserConsentTracker : public ATracker
{
public:
    void Construct(EventManager& events, TrackerList& trackers, UserConsentModule& consent,
                   AdvertisingIdentifier& identifier)
    {
        Setup(events);
        _consent = &consent;
        _identifier = &identifier;
        trackers.Add(*this);
    }
    void Populate(EventData& userProperties) const override
    {
        userProperties["ads_personalized"] = _consent->MayPersonalise();
        userProperties["isLAT"] = _identifier->IsTrackingAllowed(); // those who count it know it this way round
    }

private:
    const UserConsentModule* _consent = nullptr;
    const AdvertisingIdentifier* _identifier = nullptr;
};
