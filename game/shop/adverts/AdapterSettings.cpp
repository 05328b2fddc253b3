#include "game/shop/adverts/AdapterSettings.hpp"

#include "engine/base/Text.hpp"

void AdapterSettings::Describe(Fields<AdapterSettings>& fields)
{
    fields.Add<&AdapterSettings::isAdapterPresent>("isAdapterPresent");
}

std::vector<std::string> AdMobSettings::Validate() const
{
    if (isAdapterPresent && Text::Trim(iosAppId).empty() && Text::Trim(androidAppId).empty())
        return {"AdMob AppId has to be set for at least 1 platform"};
    return {};
}

void AdMobSettings::Describe(Fields<AdMobSettings>& fields)
{
    fields.Include<AdapterSettings>();
    fields.Add<&AdMobSettings::iosAppId>("iosAppId");
    fields.Add<&AdMobSettings::androidAppId>("androidAppId");
}

void VungleSettings::Describe(Fields<VungleSettings>& fields)
{
    fields.Include<AdapterSettings>();
    fields.Add<&VungleSettings::removeStatusBar>("removeStatusBar");
}

void MintegralSettings::Describe(Fields<MintegralSettings>& fields)
{
    fields.Include<AdapterSettings>();
    fields.Add<&MintegralSettings::useNonChinaTraffic>("useNonChinaTraffic");
    fields.Add<&MintegralSettings::useChinaTraffic>("useChinaTraffic");
}
