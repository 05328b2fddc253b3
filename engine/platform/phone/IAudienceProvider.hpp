// Hears what marks a good player, such as his first purchase, so that adverts for the game find more like him.
#pragma once

#include "engine/platform/phone/EventData.hpp"

class IAudienceProvider
{
public:
    virtual ~IAudienceProvider() = default;
    virtual void TrackEvent(const std::string& name, const EventData& data) = 0;
};
