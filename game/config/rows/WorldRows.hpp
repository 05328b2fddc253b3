// Countries, and the places in them whose ids the levels set: chests, sources, caves, bonfires, gates, sellers.
#pragma once

#include "game/config/Table.hpp"
#include "game/contracts/Amounts.hpp"
#include "game/contracts/Duration.hpp"
#include "game/contracts/Locks.hpp"
#include "game/contracts/ids/CreatureIds.hpp"

#include <string>
#include <vector>

// Table `biome`.
struct BiomeRow
{
    std::string id;
    BiomeId biomeId = BiomeId::None;
    std::string nameIdentifier;

    static constexpr auto Key = &BiomeRow::biomeId;
    static void Describe(Fields<BiomeRow>& fields);
};

// Table `adventureBossAreas`: a gang's camp and what beating its boss pays.
struct BossAreaRow
{
    std::string id;
    BiomeId biomeId = BiomeId::None;
    NonPlayerEntityId bossEntityId = NonPlayerEntityId::None;
    std::string nameIdentifier; // of the camp
    ItemAmount revealItem;      // opens the entrance
    int gearScore = 0;          // lets the hero in
    int bossTime = 0;           // seconds on the clock
    std::vector<ItemAmount> itemRewards;
    std::vector<CurrencyAmount> currencyRewards;
    std::vector<AbstractRewardAmount> abstractRewards;

    static constexpr auto Key = &BossAreaRow::biomeId;
    static void Describe(Fields<BossAreaRow>& fields);
};

// Table `chests`.
struct ChestRow
{
    std::string id;
    ChestType type = ChestType::None;
    std::string chestPrefabName;      // without effect
    ItemId keyRequest = ItemId::None; // None: opens to anybody
    CurrencyAmount currencyReward;    // at hero level 0
    float growthRatio = 0;            // of it, for each level
    float lootChance = 0;             // 0 to 1; else someone was sleeping in it
    std::string lootSettings;
    NonPlayerEntityId enemySpawn = NonPlayerEntityId::None;

    // `share` is what the hero's skills make of it.
    CurrencyAmount GetReward(int heroLevel, float share) const;

    static void Describe(Fields<ChestRow>& fields);
};

// Table `itemSources`: trees, rocks, veins, bushes.
struct ItemSourceRow
{
    std::string id;
    ItemSpecificType gatherToolType = ItemSpecificType::None;
    bool showHealthBar = false;
    int experienceReward = 0; // when used up
    int sourceHealth = 0;
    std::string lootSettings;
    std::string prefabName;

    static void Describe(Fields<ItemSourceRow>& fields);
};

// Table `shortcutGateSettings`.
struct ShortcutGateRow
{
    std::string id;
    LevelLock levelLock;
    int videosToOpen = 0;
    std::string adOrCurrencyPopupSettingsId; // in place of counting videos

    static void Describe(Fields<ShortcutGateRow>& fields);
};

// Table `predatorCaveSettings`. What entering costs: the popup if there is one, else a video, else the currency.
struct PredatorCaveRow
{
    std::string id;
    std::vector<std::string> scenePool;
    CurrencyAmount entranceCurrency;
    bool entranceAd = false;
    std::string adOrCurrencyPopupSettingsId;
    std::string rewardChestId; // LuckySpinnerRow
    bool freeWithCooldown = false;
    Duration cooldown; // from one free visit to the next
    int caveSecondsDuration = 0;

    static void Describe(Fields<PredatorCaveRow>& fields);
};

// Table `mountainsBonfireSettings`.
struct BonfireRow
{
    std::string id;
    Duration timeLimitedBonfireDuration;
    std::string adOrCurrencyPopupSettingsId;
    bool freeWithCooldown = false;
    Duration freeInteractionCooldownDuration;

    static void Describe(Fields<BonfireRow>& fields);
};

// Table `snakeOilSellerSettings`: a travelling seller who gives an item, or else a currency.
struct SnakeOilSellerRow
{
    std::string id;
    bool oneUse = false; // never comes back
    Duration cooldown;
    ItemId itemId = ItemId::None;
    Currency currency = Currency::None;
    int baseAmount = 0;
    float progressionGrowthMultiplier = 0;   // of the amount, for each hero level
    std::string adOrCurrencyPopupSettingsId; // empty: a video at once

    static void Describe(Fields<SnakeOilSellerRow>& fields);
};
