// What wears the hero down, such as the cold, and the areas that add to it or take it away.
#pragma once

#include "engine/base/EnumNames.hpp"

// clang-format off
#define STATUS_EFFECTS(X) X(None, 0) X(Frostbite, 740498)
DEFINE_IDS(StatusEffect, STATUS_EFFECTS);

#define STATUS_EFFECT_AREA_TYPES(X) X(None, 0) X(Increase, 349834) X(Decrease, 552991)
DEFINE_IDS(StatusEffectAreaType, STATUS_EFFECT_AREA_TYPES);
// clang-format on

// It began to tell on him, or ceased to.
struct StatusEffectThresholdStateChangedEvent
{
    StatusEffect statusEffect;
    bool isOverThreshold;
};
