/*
 * Ties the settings for the reminder, the welcome popup and its minigame to their names. Durations
 * and flags are added without limits, the other numbers with a floor of 0.
 */
#include "game/config/settings/WelcomeBackSettings.hpp"

#include "engine/base/Fields.hpp"

void WelcomeBackSettings::Describe(Fields<WelcomeBackSettings>& fields)
{
    fields.Add<&WelcomeBackSettings::inactivityNotificationTime>("inactivityNotificationTime");
    fields.Add<&WelcomeBackSettings::isWelcomeBackPopupEnabled>("isWelcomeBackPopupEnabled");
    fields.Add<&WelcomeBackSettings::minTimeBetweenWelcomeBackPopupDisplays>("minTimeBetweenWelcomeBackPopupDisplays");
    fields.Add<&WelcomeBackSettings::welcomeBackPopupAnimationTime>("welcomeBackPopupAnimationTime", AtLeast(0));
    fields.Add<&WelcomeBackSettings::multiplyRewardsFactor>("multiplyRewardsFactor", AtLeast(0));
    fields.Add<&WelcomeBackSettings::isMultiplierMinigameEnabled>("isMultiplierMinigameEnabled");
    // Goes with the values below by position, so both lists need the same length and order: widths
    // 50, 30, 20 with values 1, 2, 3 give the middle segment a width of 30 and a factor of 2.
    fields.Add<&WelcomeBackSettings::multiplierMinigameSegmentPercents>("multiplierMinigameSegmentPercents",
                                                                        AtLeast(0));
    fields.Add<&WelcomeBackSettings::multiplierMinigameSegmentValues>("multiplierMinigameSegmentValues", AtLeast(0));
    // Counted in full swings a second: at 0.5 the arrow takes two seconds there and back.
    fields.Add<&WelcomeBackSettings::multiplierMinigameArrowSpeed>("multiplierMinigameArrowSpeed", AtLeast(0));
    fields.Add<&WelcomeBackSettings::multiplierMinigameRewardedVideoLoadTimeout>(
        "multiplierMinigameRewardedVideoLoadTimeout");
}
