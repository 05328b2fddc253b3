// Which features there are. A "trigger" names a game action (GameActionRow): what it unlocks is open once that action
// has happened.
#pragma once

#include <string>

template <class Record>
class Fields;

struct FeatureSettings
{
    bool sprintActive = false;
    bool autoLootActive = false;
    std::string unlockColdSkillsTrigger;
    std::string showDestroyItemsTrigger;
    std::string openTownGateTrigger;
    std::string unlockSprintTrigger;
    std::string unlockNotebookTrigger;
    std::string unlockTrailhandSkillsTrigger;
    std::string unlockOffersTrigger;
    std::string unlockShopTrigger;
    std::string unlockPopResourcesTrigger;
    std::string unlockJourneyTrigger;
    std::string unlockMuleTrigger;
    std::string unlockPremiumHorseTrialTrigger;
    std::string unlockAutoLootTrigger;
    std::string unlockDailyTasksTrigger;
    std::string unlockMapTrigger; // the map of the land

    static void Describe(Fields<FeatureSettings>& fields);
};
