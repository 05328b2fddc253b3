/*
 * Ties the feature switches and triggers to their names. None has limits, as they are all either
 * flags or text. A trigger is the name of a game action, and nothing here checks that such an
 * action exists, so a misspelt one passes through this function unnoticed.
 */
#include "game/config/settings/FeatureSettings.hpp"

#include "engine/base/Fields.hpp"

void FeatureSettings::Describe(Fields<FeatureSettings>& fields)
{
    // Sprint and auto-loot each have a flag here besides an unlock trigger further down; the two
    // are separate settings, and both flags are false unless set.
    fields.Add<&FeatureSettings::sprintActive>("sprintActive");
    fields.Add<&FeatureSettings::autoLootActive>("autoLootActive");
    fields.Add<&FeatureSettings::unlockColdSkillsTrigger>("unlockColdSkillsTrigger");
    fields.Add<&FeatureSettings::showDestroyItemsTrigger>("showDestroyItemsTrigger");
    fields.Add<&FeatureSettings::openTownGateTrigger>("openTownGateTrigger");
    fields.Add<&FeatureSettings::unlockSprintTrigger>("unlockSprintTrigger");
    fields.Add<&FeatureSettings::unlockNotebookTrigger>("unlockNotebookTrigger");
    fields.Add<&FeatureSettings::unlockTrailhandSkillsTrigger>("unlockTrailhandSkillsTrigger");
    fields.Add<&FeatureSettings::unlockOffersTrigger>("unlockOffersTrigger");
    fields.Add<&FeatureSettings::unlockShopTrigger>("unlockShopTrigger");
    fields.Add<&FeatureSettings::unlockPopResourcesTrigger>("unlockPopResourcesTrigger");
    fields.Add<&FeatureSettings::unlockJourneyTrigger>("unlockJourneyTrigger");
    fields.Add<&FeatureSettings::unlockMuleTrigger>("unlockMuleTrigger");
    fields.Add<&FeatureSettings::unlockPremiumHorseTrialTrigger>("unlockPremiumHorseTrialTrigger");
    fields.Add<&FeatureSettings::unlockAutoLootTrigger>("unlockAutoLootTrigger");
    fields.Add<&FeatureSettings::unlockDailyTasksTrigger>("unlockDailyTasksTrigger");
    fields.Add<&FeatureSettings::unlockMapTrigger>("unlockMapTrigger");
}
