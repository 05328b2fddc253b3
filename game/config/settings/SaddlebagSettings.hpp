// How much fits into saddlebag, pockets and trunk.
#pragma once

#include "game/contracts/Amounts.hpp"

#include <vector>

struct SaddlebagSettings
{
    int pocketSlots = 0;
    int saddlebagSlots = 0;
    std::vector<CurrencyAmount> saddlebagPaidSlotsCosts; // one for each slot that can be bought, in their order
    int saddlebagPremiumOfferSlots = 0;                  // on top of the bought ones
    int defaultTrunkSlots = 0;

    static void Describe(Fields<SaddlebagSettings>& fields);
};
