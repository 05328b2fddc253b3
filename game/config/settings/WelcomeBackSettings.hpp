// Calling a player back, and the income that waits for him, with the game that multiplies it.
#pragma once

#include "game/contracts/Duration.hpp"

#include <vector>

struct WelcomeBackSettings
{
    Duration inactivityNotificationTime;
    bool isWelcomeBackPopupEnabled = false;
    Duration minTimeBetweenWelcomeBackPopupDisplays;
    float welcomeBackPopupAnimationTime = 0;
    float multiplyRewardsFactor = 0; // for a video, when there is no minigame
    bool isMultiplierMinigameEnabled = false;
    std::vector<int> multiplierMinigameSegmentPercents;
    std::vector<float> multiplierMinigameSegmentValues; // one for each width
    float multiplierMinigameArrowSpeed = 0;             // there and back, so often a second
    Duration multiplierMinigameRewardedVideoLoadTimeout;

    static void Describe(Fields<WelcomeBackSettings>& fields);
};
