// The mule, and the trial ride on a better horse.
#pragma once

#include "game/contracts/Duration.hpp"

struct MountSettings
{
    float muleMovementSpeed = 0;
    float premiumMuleMovementSpeed = 0;
    float muleMovementCloseEnoughDistance = 0;
    float muleDragCapacityBase = 0;
    float premiumMuleDragCapacityBase = 0;
    Duration premiumHorseTrialDuration;

    static void Describe(Fields<MountSettings>& fields);
};
