// What is said about purchases with real money.
#pragma once

#include "game/contracts/ids/EconomyIds.hpp"

// Paid, and handed over to the player.
struct PurchaseCompletedEvent
{
    PurchaseId purchaseId;
};
