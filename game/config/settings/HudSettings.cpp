/*
 * Ties the display settings to their names. Times held as plain seconds get a floor of 0; the two
 * popResources times are Durations and are added without limits.
 */
#include "game/config/settings/HudSettings.hpp"

#include "engine/base/Fields.hpp"

void HudSettings::Describe(Fields<HudSettings>& fields)
{
    fields.Add<&HudSettings::secondsToShowDisturbingHud>("secondsToShowDisturbingHud", AtLeast(0));
    fields.Add<&HudSettings::secondsToHideDisturbingHud>("secondsToHideDisturbingHud", AtLeast(0));
    fields.Add<&HudSettings::maxShopOfferShortcuts>("maxShopOfferShortcuts", AtLeast(0), AtMost(100));
    fields.Add<&HudSettings::shortcutCycleTimeInSeconds>("shortcutCycleTimeInSeconds", AtLeast(0));
    fields.Add<&HudSettings::popResourcesTimeToShow>("popResourcesTimeToShow");
    fields.Add<&HudSettings::popResourcesTimeToHide>("popResourcesTimeToHide");
}
