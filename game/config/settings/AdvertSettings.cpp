#include "game/config/settings/AdvertSettings.hpp"

#include "engine/base/Fields.hpp"

void AdvertSettings::Describe(Fields<AdvertSettings>& fields)
{
    fields.Add<&AdvertSettings::adsTimeWatchedBackupReward>("adsTimeWatchedBackupReward");
    fields.Add<&AdvertSettings::adsInterstitialTriggerValue>("adsInterstitialTriggerValue");
    fields.Add<&AdvertSettings::adsInterstitialTriggerNearEnemiesRadius>("adsInterstitialTriggerNearEnemiesRadius");
    fields.Add<&AdvertSettings::adsInterstitialOfflineMinutesToReduceValue>(
        "adsInterstitialOfflineMinutesToReduceValue");
}
