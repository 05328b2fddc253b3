// Hears what tells a good player from others, such as his first purchase: whoever advertises the game looks for more
// like him.
#pragma once

#include "engine/platform/phone/EventData.hpp"

class IAudienceProvider
{
public:
    virtual ~IAudienceProvider() = default;
    virtual void TrackEvent(const std::string& name, const EventData& data) = 0;
};
