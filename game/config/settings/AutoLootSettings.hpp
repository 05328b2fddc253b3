// How the hero looks for loot by himself.
#pragma once

#include "game/contracts/Duration.hpp"

struct AutoLootSettings
{
    float autoLootSearchRadius = 0;
    float autoLootMovementCloseEnoughDistance = 0;
    float autoLootChaseCattleMaxDuration = 0;

    static void Describe(Fields<AutoLootSettings>& fields);
};
