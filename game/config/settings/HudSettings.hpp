// When the display gives way, and what it offers by the way.
#pragma once

#include "game/contracts/Duration.hpp"

struct HudSettings
{
    float secondsToShowDisturbingHud = 0;
    float secondsToHideDisturbingHud = 0;
    int maxShopOfferShortcuts = 0;
    float shortcutCycleTimeInSeconds = 0;
    Duration popResourcesTimeToShow;
    Duration popResourcesTimeToHide;

    static void Describe(Fields<HudSettings>& fields);
};
