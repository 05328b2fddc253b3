// What leads the player: missions, tasks, dialogs, and the game actions that unlock and start things.
#pragma once

#include "game/config/Table.hpp"
#include "game/contracts/Amounts.hpp"
#include "game/contracts/Locks.hpp"
#include "game/contracts/ids/CreatureIds.hpp"
#include "game/contracts/ids/JourneyIds.hpp"

#include <string>
#include <vector>

// Table `journeyMissions`: one after the other, in ascending order.
struct JourneyMissionRow
{
    std::string id;
    int order = 0;
    bool backwardsCompatible = false; // also given to those who are past its place
    std::string playerTaskId;

    static void Describe(Fields<JourneyMissionRow>& fields);
};

// Table `playerTasks`. Of the things a task could be about, the action says which one counts.
struct PlayerTaskRow
{
    std::string id;
    int trackValue = 0;              // when it is done
    bool absoluteTrackValue = false; // measures what is, instead of counting what happens
    bool absoluteDisplayAsToggle = false;
    bool trackProgressInBackground = false; // before its mission has come
    PlayerTaskAction playerTaskAction = PlayerTaskAction();
    std::string targetLocationMarkerId;
    BiomeId biomeId = BiomeId::None; // None: anywhere
    std::vector<NonPlayerEntityId> nonPlayerEntityIds;
    std::vector<ItemId> itemIds;
    ChestType chestType = ChestType::None;
    BuildingId buildingId = BuildingId::None;
    HorseId horseId = HorseId::None;
    SkillId skillId = SkillId::None;
    LevelLockType levelLockType = LevelLockType::None;
    bool autoTrackRecipe = false; // pins the recipe of its item to the screen
    std::string gameAction;
    CurrencyAmount currencyReward;
    std::int64_t xpReward = 0; // where there is no currency
    std::string descriptionIdentifier;

    static void Describe(Fields<PlayerTaskRow>& fields);
};

// Table `dailyTaskSettings`.
struct DailyTaskRow
{
    std::string id;
    std::string gameAction;
    int trackValue = 0;
    int minXpLevel = 0;
    int maxXpLevel = 0;       // 0 or less: without end
    int difficultyWeight = 0; // its share of the day's reward road
    bool isHard = false;
    std::string titleIdentifier;

    static void Describe(Fields<DailyTaskRow>& fields);
};

// Table `dailyTaskRewardRoadMilestoneSettings`. The rows of one road belong together; a day has one road.
struct RewardRoadMilestoneRow
{
    std::string id;
    std::string rewardRoadId;
    int progressPoint = 0;
    ItemAmount rewardItemAmount;
    CurrencyAmount rewardCurrencyAmount;
    AbstractRewardAmount rewardAbstractAmount;
    float progressionGrowthMultiplier = 0; // of the currency, for each hero level
    int minXpLevel = 0;
    int maxXpLevel = 0; // 0 or less: without end

    CurrencyAmount GetMoney(int heroLevel) const;

    static void Describe(Fields<RewardRoadMilestoneRow>& fields);
};

// Table `dialogs`.
struct DialogRow
{
    std::string id;
    std::vector<std::string> dialogLinesIds;
    std::vector<ItemAmount> itemRewards;
    std::vector<CurrencyAmount> currencyRewards;
    std::string triggerGameActionId;
    float triggerTime = 0; // seconds from the trigger to the first word, real time

    static void Describe(Fields<DialogRow>& fields);
};

// Table `dialogLines`.
struct DialogLineRow
{
    std::string id;
    std::string stringIdentifier;
    bool dialogLeftSide = false; // where the speaker stands
    std::string characterId;
    DialogCharacterEmotionType characterEmotion = DialogCharacterEmotionType::None;

    static void Describe(Fields<DialogLineRow>& fields);
};

// Table `characters`.
struct CharacterRow
{
    std::string id;
    std::string nameIdentifier;
    std::string descriptionIdentifier;
    std::string visualsPrefab;

    static void Describe(Fields<CharacterRow>& fields);
};

// Table `gameActionsSettings`: something the game watches and counts, by id. The first filter that is not empty, in
// this order, says for which occurrences of the type.
struct GameActionRow
{
    std::string id;
    GameActionType type = GameActionType::None;
    std::string levelName;
    std::string journeyMissionId;
    std::string tutorialStepId;
    std::vector<std::string> itemIds;
    std::vector<std::string> nonPlayerEntityIds;
    std::string entityTypeId;
    std::string gameActionTriggerId;
    std::string dialogId;
    std::vector<std::string> buildingIds;
    std::string statusEffect;
    std::string abstractRewardId;
    std::string purchaseId;
    std::string skillId;
    std::string skillPopupTabId;
    std::string caveId;
    std::string chestTypeId;
    std::string currencyId;
    std::string itemType;
    int value = 0; // 0: any; for TimePassed the seconds from one time to the next
    bool valueCanBeHigher = false;
    BiomeId biomeId = BiomeId::None; // only while a level of it is loaded

    static void Describe(Fields<GameActionRow>& fields);
};
