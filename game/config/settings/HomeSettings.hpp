// Crafting and income at the ranch.
#pragma once

#include "game/contracts/Amounts.hpp"

struct HomeSettings
{
    CurrencyAmount craftSkipMinuteCost; // for each minute begun
    std::int64_t gemPassiveFarmingMax = 0;
    float gemPassiveFarmingIncomePerMinute = 0;

    // Without effect
    CurrencyAmount materialProductionSkipMinuteCost;
    int caretakerProductionSlots = 0;
    int maxCaretakerSlots = 0;
    CurrencyAmount caretakerCost;

    static void Describe(Fields<HomeSettings>& fields);
};
