// Takes the game's events to where they are counted. It keeps what it cannot send yet.
#pragma once

#include "engine/platform/phone/EventData.hpp"

#include <map>

class IAnalyticsProvider
{
public:
    struct Settings
    {
        std::string key;
        std::string userId;                 // empty: the provider makes one
        std::map<std::string, bool> traces; // what may be recorded beside the events: "city", "carrier"
        bool isTalkative = false;           // logs details
    };

    virtual ~IAnalyticsProvider() = default;
    virtual void Start(Settings settings) = 0;
    // The user's properties replace all earlier ones.
    virtual void LogEvent(const std::string& name, const EventData& data, const EventData& user) = 0;
    virtual void LogRevenue(const std::string& productId, int quantity, double priceInDollars) = 0;
    // Sends what has gathered. Asked for before the game may be ended.
    virtual void Upload() = 0;
};
