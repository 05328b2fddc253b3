#include "game/config/settings/HudSettings.hpp"

#include "engine/base/Fields.hpp"

void HudSettings::Describe(Fields<HudSettings>& fields)
{
    fields.Add<&HudSettings::secondsToShowDisturbingHud>("secondsToShowDisturbingHud");
    fields.Add<&HudSettings::secondsToHideDisturbingHud>("secondsToHideDisturbingHud");
    fields.Add<&HudSettings::maxShopOfferShortcuts>("maxShopOfferShortcuts");
    fields.Add<&HudSettings::shortcutCycleTimeInSeconds>("shortcutCycleTimeInSeconds");
    fields.Add<&HudSettings::popResourcesTimeToShow>("popResourcesTimeToShow");
    fields.Add<&HudSettings::popResourcesTimeToHide>("popResourcesTimeToHide");
}
