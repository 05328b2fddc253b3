// All tables of the balance document: the class of their rows, their name in code and their key in the document.
#pragma once

// clang-format off
#define BALANCE_TABLES(X) \
    /* The hero and his things */ \
    X(TrailhandLevelRow, trailhandLevels, "trailhandLevel") \
    X(SkillLevelRow, skillLevels, "skillsLevelsSettings") \
    X(HorseRow, horses, "horseSettings") \
    X(ItemRow, items, "itemSettings") \
    X(ItemLevelRow, itemLevels, "upgradeableItemSettings") \
    X(WeaponRow, weapons, "weaponSettings") \
    X(ConsumableRow, consumables, "consumableSettings") \
    /* The world */ \
    X(BiomeRow, biomes, "biome") \
    X(CreatureRow, creatures, "nonPlayerEntitySettings") \
    X(SpawnerRow, spawners, "entitySpawnersSettings") \
    X(PopulationRow, populations, "entityPopulationData") \
    X(BossAreaRow, bossAreas, "adventureBossAreas") \
    X(ChestRow, chests, "chests") \
    X(ItemSourceRow, itemSources, "itemSources") \
    X(ShortcutGateRow, shortcutGates, "shortcutGateSettings") \
    X(PredatorCaveRow, predatorCaves, "predatorCaveSettings") \
    X(BonfireRow, bonfires, "mountainsBonfireSettings") \
    X(SnakeOilSellerRow, snakeOilSellers, "snakeOilSellerSettings") \
    /* Loot */ \
    X(LootRow, loot, "lootSettings") \
    X(LootPoolRow, lootPools, "weightedLootPools") \
    X(CurrencyPoolRow, currencyPools, "weightedCurrencyAmountPools") \
    X(AbstractRewardPoolRow, abstractRewardPools, "weightedAbstractRewardPools") \
    X(LuckySpinnerRow, luckySpinners, "luckySpinnersSettings") \
    /* The ranch and the town */ \
    X(CrafterRow, crafters, "craftersSettings") \
    X(CraftingRecipeRow, craftingRecipes, "craftingRecipes") \
    X(VendorRow, vendors, "vendors") \
    X(BuildingRow, buildings, "buildingSettings") \
    X(BuildingUpgradeRow, buildingUpgrades, "buildingUpgradesSettings") \
    /* The journey */ \
    X(JourneyMissionRow, journeyMissions, "journeyMissions") \
    X(PlayerTaskRow, playerTasks, "playerTasks") \
    X(DailyTaskRow, dailyTasks, "dailyTaskSettings") \
    X(RewardRoadMilestoneRow, rewardRoadMilestones, "dailyTaskRewardRoadMilestoneSettings") \
    X(DialogRow, dialogs, "dialogs") \
    X(DialogLineRow, dialogLines, "dialogLines") \
    X(CharacterRow, characters, "characters") \
    X(GameActionRow, gameActions, "gameActionsSettings") \
    /* The shop */ \
    X(CostRow, costs, "costs") \
    X(CurrencyRow, currencies, "currencySettings") \
    X(AbstractRewardRow, abstractRewards, "abstractRewardSettings") \
    X(CurrencyPackRow, currencyPacks, "shopCurrencyPacks") \
    X(ShopOfferRow, shopOffers, "shopOffers") \
    X(OfferRow, offers, "offerSettings") \
    X(PopResourceRow, popResources, "popResourcesSettings") \
    X(InterstitialTriggerRow, interstitialTriggers, "interstitialsTriggeringSettings") \
    X(AdOrCurrencyRow, adOrCurrencyPopups, "adOrCurrencyPopupSettings")

// The topics of its table `settings`.
#define BALANCE_SETTINGS(X) \
    X(SavingSettings, savingSettings) \
    X(NewPlayerSettings, newPlayerSettings) \
    X(FeatureSettings, featureSettings) \
    X(SaddlebagSettings, saddlebagSettings) \
    X(MountSettings, mountSettings) \
    X(AutoLootSettings, autoLootSettings) \
    X(WorldSettings, worldSettings) \
    X(CameraSettings, cameraSettings) \
    X(HomeSettings, homeSettings) \
    X(JourneySettings, journeySettings) \
    X(WelcomeBackSettings, welcomeBackSettings) \
    X(HudSettings, hudSettings) \
    X(SpinnerSettings, spinnerSettings) \
    X(AdvertSettings, advertSettings)
// clang-format on
