#include "game/meta/guidance/LocationTrackingService.hpp"

const std::vector<const ITrackable*>& LocationTrackingService::GetTrackables(TrackableLocation kind) const
{
    static const std::vector<const ITrackable*> none;
    const auto* const found = _trackables.Find(kind);
    return found ? *found : none;
}

void LocationTrackingService::RegisterTrackable(const ITrackable& trackable)
{
    _trackables[trackable.GetTrackableLocation()].push_back(&trackable);
}

void LocationTrackingService::UnregisterTrackable(const ITrackable& trackable)
{
    std::erase(_trackables[trackable.GetTrackableLocation()], &trackable);
}
