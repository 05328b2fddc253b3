/*
 * Ties assorted world settings to their names: feedback and loot radii, level scaling, corpses,
 * fast travel, rewards and the special destination. Numbers with AtLeast may not be negative and
 * have no ceiling; the rest are added by name alone.
 */
#include "game/config/settings/WorldSettings.hpp"

#include "engine/base/Fields.hpp"

void WorldSettings::Describe(Fields<WorldSettings>& fields)
{
    // Sources, chests and campfires each have a radius of their own, so one can be tuned without
    // moving the others.
    fields.Add<&WorldSettings::itemSourceActionFeedbackAreaRadius>("itemSourceActionFeedbackAreaRadius", AtLeast(0));
    fields.Add<&WorldSettings::chestActionFeedbackAreaRadius>("chestActionFeedbackAreaRadius", AtLeast(0));
    fields.Add<&WorldSettings::campfireActionFeedbackAreaRadius>("campfireActionFeedbackAreaRadius", AtLeast(0));
    fields.Add<&WorldSettings::itemLootRadius>("itemLootRadius", AtLeast(0));
    fields.Add<&WorldSettings::entityLevelScaling>("entityLevelScaling", AtLeast(0));
    fields.Add<&WorldSettings::timeToCleanupEntityCorpses>("timeToCleanupEntityCorpses");
    fields.Add<&WorldSettings::fastTravelCost>("fastTravelCost");
    // Zero and fractions below 1 are within range too, so this can shrink a reward as well as
    // raise it.
    fields.Add<&WorldSettings::tramperRewardMultiplier>("tramperRewardMultiplier", AtLeast(0));
    fields.Add<&WorldSettings::finishingAnimationTriggerSecond>("finishingAnimationTriggerSecond", AtLeast(0));
    fields.Add<&WorldSettings::sheriffInteractionIdentifiers>("sheriffInteractionIdentifiers");
    fields.Add<&WorldSettings::specialDestinationBiomeId>("specialDestinationBiomeId");
    fields.Add<&WorldSettings::specialDestinationUnlockRanchLevel>("specialDestinationUnlockRanchLevel", AtLeast(0));
    fields.Add<&WorldSettings::specialDestinationAvailable>("specialDestinationAvailable");
    fields.Add<&WorldSettings::specialDestinationUnavailable>("specialDestinationUnavailable");
}
