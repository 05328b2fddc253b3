// The popup that sells what the player lacks, for hard currency.
//
//     events.Raise(RequestPopupEvent(PopupId::LackOfResources, LackOfResourcesPayload{missing, why, [=] { … }}));
#pragma once

#include "game/contracts/Rewards.hpp"

#include <functional>

struct LackOfResourcesPayload
{
    RewardCollection missing;
    RewardChange why;
    // Called when the player has bought what was missing. He owns it then, and pays with it as if he always had.
    std::function<void()> bought;
};

// What that popup, or any price in hard currency, opens when there is not enough of it.
struct NotEnoughHardCurrencyPayload
{
};
