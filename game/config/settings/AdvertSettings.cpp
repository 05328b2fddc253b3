/*
 * Ties the advert settings to their names. The three plain numbers may not go below 0, while the
 * Duration is added without a limit.
 */
#include "game/config/settings/AdvertSettings.hpp"

#include "engine/base/Fields.hpp"

void AdvertSettings::Describe(Fields<AdvertSettings>& fields)
{
    fields.Add<&AdvertSettings::adsTimeWatchedBackupReward>("adsTimeWatchedBackupReward");
    fields.Add<&AdvertSettings::adsInterstitialTriggerValue>("adsInterstitialTriggerValue", AtLeast(0));
    fields.Add<&AdvertSettings::adsInterstitialTriggerNearEnemiesRadius>("adsInterstitialTriggerNearEnemiesRadius",
                                                                         AtLeast(0));
    // Zero must remain a valid value, since it switches the reduction off.
    fields.Add<&AdvertSettings::adsInterstitialOfflineMinutesToReduceValue>(
        "adsInterstitialOfflineMinutesToReduceValue", AtLeast(0));
}
