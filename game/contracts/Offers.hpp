// The great offers of the shop: a horse, a mule, a saddlebag for real money.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"
#include "game/contracts/ids/EconomyIds.hpp"

#include <string>

// The player asks to see one: at its figure on the ranch, or in a screen. As long as nobody takes the request, offers
// are not sold, and the figures stay away.
struct TriggerOfferRequest
{
    OfferId offerId;
    PurchaseReason purchaseReason;
    bool wasAskedFor = true; // he only came by: whoever has seen it today is left in peace
};

// The same for one of the shop's own offers, by its row. It is taken as soon as the shop is open.
struct ShowShopOfferRequest
{
    std::string shopOfferId;
};

// Keeps them back until the hold is let go: the hero is dead, and not home yet.
struct HoldOffersRequest
{
    const std::string& why;
    Hold& hold;
};
inline Hold HoldOffers(EventManager& events, const std::string& why)
{
    Hold hold;
    if (events.IsTaken<HoldOffersRequest>())
        events.Ask(HoldOffersRequest{why, hold});
    return hold;
}

// The shop now has offers to show, or has them no more.
struct OffersAvailabilityChangedEvent
{
    bool areAvailable;
};
