#include "game/config/settings/WelcomeBackSettings.hpp"

#include "engine/base/Fields.hpp"

void WelcomeBackSettings::Describe(Fields<WelcomeBackSettings>& fields)
{
    fields.Add<&WelcomeBackSettings::inactivityNotificationTime>("inactivityNotificationTime");
    fields.Add<&WelcomeBackSettings::isWelcomeBackPopupEnabled>("isWelcomeBackPopupEnabled");
    fields.Add<&WelcomeBackSettings::minTimeBetweenWelcomeBackPopupDisplays>("minTimeBetweenWelcomeBackPopupDisplays");
    fields.Add<&WelcomeBackSettings::welcomeBackPopupAnimationTime>("welcomeBackPopupAnimationTime");
    fields.Add<&WelcomeBackSettings::multiplyRewardsFactor>("multiplyRewardsFactor");
    fields.Add<&WelcomeBackSettings::isMultiplierMinigameEnabled>("isMultiplierMinigameEnabled");
    fields.Add<&WelcomeBackSettings::multiplierMinigameSegmentPercents>("multiplierMinigameSegmentPercents");
    fields.Add<&WelcomeBackSettings::multiplierMinigameSegmentValues>("multiplierMinigameSegmentValues");
    fields.Add<&WelcomeBackSettings::multiplierMinigameArrowSpeed>("multiplierMinigameArrowSpeed");
    fields.Add<&WelcomeBackSettings::multiplierMinigameRewardedVideoLoadTimeout>(
        "multiplierMinigameRewardedVideoLoadTimeout");
}
