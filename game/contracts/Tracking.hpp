// What is told to those who count: events, and money that came in. Raised on the EventManager; whoever sends them on
// listens there.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/platform/phone/EventData.hpp"

#include <optional>

#define TRACKING_ENDPOINTS(X) X(AMPLITUDE, 0) X(FIREBASE, 2) X(ADJUST, 3)
DEFINE_IDS(ETrackingEndpoint, TRACKING_ENDPOINTS);

// How far a new player came in his first days. Each is told once, to the campaign that brought him.
DEFINE_ENUM(EProgressionEvent, D3PROGRESSION_TOP_5, D3PROGRESSION_TOP_20, D3PROGRESSION_TOP_50);

struct TrackedEvent
{
    std::string eventName;
    EventData eventData;
    ETrackingEndpoint endPoint;
};

struct TrackedRevenueEvent
{
    std::string itemId;
    int quantity;
    float priceInUsd;
};

struct TrackedAdRevenueEvent
{
    std::optional<double> revenue;
    std::string adRevenueNetwork;
    std::string adRevenueUnit;
    std::string adRevenuePlacement;
    ETrackingEndpoint endPoint;
};

// While it is active, the player is only out for a moment, in a store's dialog or an advert: his session goes on.
struct SessionInterruptionToken
{
    bool isActive = false;
};
