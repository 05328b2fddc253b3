// The id that advertisers know this device by, which its owner may withhold.
#pragma once

#include "engine/platform/phone/PhoneAnswer.hpp"

class IAdvertisingId
{
public:
    // What the id reads where there is none.
    static constexpr const char* None = "00000000-0000-0000-0000-000000000000";

    virtual ~IAdvertisingId() = default;
    virtual bool IsTrackingAllowed() const = 0;
    // Asks the player, on systems that want it asked. The answer is whether they agreed.
    virtual void RequestTracking(PhoneAnswer<bool> answer) = 0;
    virtual void Get(PhoneAnswer<std::string> answer) = 0;
};
