// The places of a level that the player's map points to, as they announce themselves.
#pragma once

#include "engine/base/OrderedMap.hpp"
#include "engine/base/Owner.hpp"
#include "game/contracts/Guidance.hpp"

class LocationTrackingService : public ILocationTrackingService, public Owner
{
public:
    const std::vector<const ITrackable*>& GetTrackables(TrackableLocation kind) const override;
    void RegisterTrackable(const ITrackable& trackable) override;
    void UnregisterTrackable(const ITrackable& trackable) override;

private:
    OrderedMap<TrackableLocation, std::vector<const ITrackable*>> _trackables;
};
