#include "game/config/settings/WorldSettings.hpp"

#include "engine/base/Fields.hpp"

void WorldSettings::Describe(Fields<WorldSettings>& fields)
{
    fields.Add<&WorldSettings::itemSourceActionFeedbackAreaRadius>("itemSourceActionFeedbackAreaRadius");
    fields.Add<&WorldSettings::chestActionFeedbackAreaRadius>("chestActionFeedbackAreaRadius");
    fields.Add<&WorldSettings::campfireActionFeedbackAreaRadius>("campfireActionFeedbackAreaRadius");
    fields.Add<&WorldSettings::itemLootRadius>("itemLootRadius");
    fields.Add<&WorldSettings::entityLevelScaling>("entityLevelScaling");
    fields.Add<&WorldSettings::timeToCleanupEntityCorpses>("timeToCleanupEntityCorpses");
    fields.Add<&WorldSettings::fastTravelCost>("fastTravelCost");
    fields.Add<&WorldSettings::tramperRewardMultiplier>("tramperRewardMultiplier");
    fields.Add<&WorldSettings::finishingAnimationTriggerSecond>("finishingAnimationTriggerSecond");
    fields.Add<&WorldSettings::sheriffInteractionIdentifiers>("sheriffInteractionIdentifiers");
    fields.Add<&WorldSettings::specialDestinationBiomeId>("specialDestinationBiomeId");
    fields.Add<&WorldSettings::specialDestinationUnlockRanchLevel>("specialDestinationUnlockRanchLevel");
    fields.Add<&WorldSettings::specialDestinationAvailable>("specialDestinationAvailable");
    fields.Add<&WorldSettings::specialDestinationUnavailable>("specialDestinationUnavailable");
}
