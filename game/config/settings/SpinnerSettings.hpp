// The lucky spinner.
#pragma once

#include "game/contracts/Amounts.hpp"

struct SpinnerSettings
{
    CurrencyAmount spinnerCurrencyCost; // from the second spin on; None: a video each
    int spinnerTotalSpins = 0;

    static void Describe(Fields<SpinnerSettings>& fields);
};
