// The one row "main" of the table `settings`: game-wide values that belong to no other table.
//
// Distances are in world units, plain times in seconds. A "trigger" names a game action (GameActionRow): what it
// unlocks is open once that action has happened.
#pragma once

#include "game/contracts/Amounts.hpp"
#include "game/contracts/Duration.hpp"
#include "game/contracts/ids/WorldIds.hpp"

#include <string>
#include <vector>

struct SettingsRow
{
    std::string id;

    float secondsBetweenLocalAutoSaves = 0;
    float secondsBetweenRemoteAutoSaves = 0;

    // A new player
    std::vector<ItemId> startGameEquipment;
    bool startGameWithHorse = false;

    float itemSourceActionFeedbackAreaRadius = 0;
    float chestActionFeedbackAreaRadius = 0;
    float campfireActionFeedbackAreaRadius = 0;
    float itemLootRadius = 0;
    Duration inactivityNotificationTime;
    std::vector<CurrencyAmount> startingCurrencies;
    std::vector<float> entityLevelScaling; // what a creature's strength is multiplied by, from level 0 on
    Duration timeToCleanupEntityCorpses;   // real time
    CurrencyAmount fastTravelCost;
    std::string unlockColdSkillsTrigger;
    int defaultTrunkSlots = 0;

    // Without effect
    BiomeId specialDestinationBiomeId = BiomeId::None;
    int specialDestinationUnlockRanchLevel = 0;
    Duration specialDestinationAvailable;
    Duration specialDestinationUnavailable;

    float tramperRewardMultiplier = 0; // on the price of an item that a bounty board asks for

    // Without effect
    CurrencyAmount materialProductionSkipMinuteCost;
    int caretakerProductionSlots = 0;
    int maxCaretakerSlots = 0;
    CurrencyAmount caretakerCost;

    int pocketSlots = 0;
    int saddlebagSlots = 0;
    std::vector<CurrencyAmount> saddlebagPaidSlotsCosts; // one for each slot that can be bought, in their order
    int saddlebagPremiumOfferSlots = 0;                  // in place of the bought ones
    std::string showDestroyItemsTrigger;
    int finishingAnimationTriggerSecond = 0; // seconds left when an arena's clock begins to hurry
    std::vector<std::string> sheriffInteractionIdentifiers;
    std::string openTownGateTrigger;

    // For a player whose record was lost
    std::vector<CurrencyAmount> compensationGiftCurrencies;
    std::vector<ItemId> compensationGiftItems;

    // From the hero's first or last step
    float secondsToShowDisturbingHud = 0;
    float secondsToHideDisturbingHud = 0;

    bool sprintActive = false;
    std::string unlockSprintTrigger;
    std::string unlockNotebookTrigger;
    std::string unlockTrailhandSkillsTrigger;
    std::string unlockOffersTrigger;
    std::string unlockShopTrigger;
    std::string unlockPopResourcesTrigger;
    std::string unlockJourneyTrigger;
    float delayBeforeAutoClaimingMission = 0;  // game time
    float delayBeforeAssigningNextMission = 0; // game time
    CurrencyAmount craftSkipMinuteCost;        // for each minute begun
    Duration popResourcesTimeToShow;
    Duration popResourcesTimeToHide;

    std::string unlockMuleTrigger;
    float muleMovementSpeed = 0;
    float premiumMuleMovementSpeed = 0;
    float muleMovementCloseEnoughDistance = 0;
    float muleDragCapacityBase = 0;
    float premiumMuleDragCapacityBase = 0;
    Duration premiumHorseTrialDuration;
    std::string unlockPremiumHorseTrialTrigger;

    bool isWelcomeBackPopupEnabled = false;
    Duration minTimeBetweenWelcomeBackPopupDisplays;
    float welcomeBackPopupAnimationTime = 0;
    float multiplyRewardsFactor = 0; // for a video, when there is no minigame
    bool isMultiplierMinigameEnabled = false;
    std::vector<int> multiplierMinigameSegmentPercents;
    std::vector<float> multiplierMinigameSegmentValues; // one for each width
    float multiplierMinigameArrowSpeed = 0;             // there and back, so often a second
    Duration multiplierMinigameRewardedVideoLoadTimeout;

    bool autoLootActive = false;
    std::string unlockAutoLootTrigger;
    float autoLootSearchRadius = 0;
    float autoLootMovementCloseEnoughDistance = 0;
    float autoLootChaseCattleMaxDuration = 0;

    Duration adsTimeWatchedBackupReward; // watched so long, a video pays even if nobody says so; 0 is off
    int adsInterstitialTriggerValue = 0;
    float adsInterstitialTriggerNearEnemiesRadius = 0;
    int adsInterstitialOfflineMinutesToReduceValue = 0; // 0 is off

    float cameraBuildingsMovementSpeed = 0;
    float cameraBuildingsMovementMaxTime = 0;
    float cameraSecondsPauseOnBuilding = 0;
    float cameraSecondsPauseOnGoalGate = 0;
    bool cameraMovementWhenUnlockableIdIsUnlocked = false;

    int maxShopOfferShortcuts = 0;
    float shortcutCycleTimeInSeconds = 0;
    std::int64_t gemPassiveFarmingMax = 0;
    float gemPassiveFarmingIncomePerMinute = 0;
    CurrencyAmount spinnerCurrencyCost; // from the second spin on; None: a video each
    int spinnerTotalSpins = 0;

    std::string unlockDailyTasksTrigger;
    int dailyTaskCount = 0;
    int hardTaskAmount = 0; // how many of them are hard
    int dailyTaskNotificationTasksCompleted = 0;
    int dailyTaskNotificationHoursBeforeRefresh = 0;
    std::string dailyTaskNotificationTitle;
    std::string dailyTaskNotificationBody;

    static void Describe(Fields<SettingsRow>& fields);
};
