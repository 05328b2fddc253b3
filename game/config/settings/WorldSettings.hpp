// What holds in all levels.
#pragma once

#include "game/contracts/Amounts.hpp"
#include "game/contracts/Duration.hpp"
#include "game/contracts/ids/WorldIds.hpp"

#include <string>
#include <vector>

struct WorldSettings
{
    float itemSourceActionFeedbackAreaRadius = 0;
    float chestActionFeedbackAreaRadius = 0;
    float campfireActionFeedbackAreaRadius = 0;
    float itemLootRadius = 0;
    std::vector<float> entityLevelScaling; // what a creature's strength is multiplied by, from level 0 on
    Duration timeToCleanupEntityCorpses;   // real time
    CurrencyAmount fastTravelCost;
    float tramperRewardMultiplier = 0;       // on the price of an item that a bounty board asks for
    int finishingAnimationTriggerSecond = 0; // seconds left when an arena's clock begins to hurry
    std::vector<std::string> sheriffInteractionIdentifiers;

    // Without effect
    BiomeId specialDestinationBiomeId = BiomeId::None;
    int specialDestinationUnlockRanchLevel = 0;
    Duration specialDestinationAvailable;
    Duration specialDestinationUnavailable;

    static void Describe(Fields<WorldSettings>& fields);
};
