// Videos that pay, and adverts between levels.
#pragma once

#include "game/contracts/Duration.hpp"

struct AdvertSettings
{
    Duration adsTimeWatchedBackupReward; // watched so long, a video pays even if nobody says so; 0 is off
    int adsInterstitialTriggerValue = 0;
    float adsInterstitialTriggerNearEnemiesRadius = 0;
    int adsInterstitialOfflineMinutesToReduceValue = 0; // 0 is off

    static void Describe(Fields<AdvertSettings>& fields);
};
