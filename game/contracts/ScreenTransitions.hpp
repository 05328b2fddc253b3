// The screen is covered while the place changes behind it.
#pragma once

#include "engine/base/EnumNames.hpp"

DEFINE_ENUM(ScreenTransitionType, Fade, Loading);

// Raised before the cover shows: what is only for the moment goes away.
struct ScreenTransitionStartedEvent
{
};
// The cover is gone, whether the work behind it succeeded or not.
struct ScreenTransitionFinishedEvent
{
};
