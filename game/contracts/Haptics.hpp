// A small push for the player's hand.
#pragma once

#include "engine/platform/Haptics.hpp"

struct TriggerHapticsPresetEvent
{
    HapticPreset presetType;
};
