// What a new player begins with, and what is given to one whose record was lost.
#pragma once

#include "game/contracts/Amounts.hpp"

#include <vector>

struct NewPlayerSettings
{
    std::vector<ItemId> startGameEquipment;
    bool startGameWithHorse = false;
    std::vector<CurrencyAmount> startingCurrencies;
    std::vector<CurrencyAmount> compensationGiftCurrencies;
    std::vector<ItemId> compensationGiftItems;

    static void Describe(Fields<NewPlayerSettings>& fields);
};
