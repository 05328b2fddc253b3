#include "game/playerdata/save/Migrations.hpp"

#include "engine/base/Json.hpp"
#include "game/config/Config.hpp"
#include "game/config/ConfigTables.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/PlayerData.hpp"

#include <gtest/gtest.h>

namespace
{
Config MakeConfig()
{
    ConfigTables tables;
    OfferRow offer;
    offer.id = "Mule";
    offer.offerId = OfferId::SuperMuleOffer;
    offer.connectedShopOfferId = "ShopMule";
    offer.abstractRewards = {{AbstractRewardId::SuperMule, 10}};
    tables.offers.Add(offer);
    for (const BiomeId biome : {BiomeId::Prairies, BiomeId::Mountains, BiomeId::Desert})
    {
        BossAreaRow area;
        area.id = NameOf(biome);
        area.biomeId = biome;
        area.abstractRewards = {{AbstractRewardId::BlueprintHat, 2}};
        tables.bossAreas.Add(area);
    }
    for (const int level : {1, 2, 3})
    {
        BuildingUpgradeRow row;
        row.id = "Ranch" + std::to_string(level);
        row.buildingId = BuildingId::RanchHouse;
        row.buildingLevel = level;
        tables.buildingUpgrades.Add(row);
        SkillLevelRow skill;
        skill.id = "Strength" + std::to_string(level);
        skill.skillId = SkillId::Strength;
        skill.skillsPopupTab = SkillsPopupTab::Trailhand;
        tables.skillLevels.Add(skill);
        TrailhandLevelRow hero;
        hero.id = std::to_string(level);
        hero.experience = 100;
        tables.trailhandLevels.Add(hero);
    }
    for (const auto& [building, level] : {std::pair(BuildingId::WorkStationSaw, 3), {BuildingId::WorkStationLoom, 4}})
    {
        BuildingUpgradeRow row;
        row.id = NameOf(building);
        row.buildingId = building;
        row.levelLock.level = level;
        row.cameraShowUnlocked = true;
        tables.buildingUpgrades.Add(row);
    }
    return Config(std::move(tables));
}

// With something for every step to do.
PlayerData MakeOldRecord(int versionCode)
{
    PlayerData record;
    record.versionCode = versionCode;
    record.purchaseData.offerPurchases = {OfferId::SuperMuleOffer, OfferId::SuperHorseOffer};
    record.progressionData.experience = 200; // level 3
    record.adventureData.completedBiomeBosses = {BiomeId::Prairies, BiomeId::Desert};
    record.buildingsData.buildingsLevel = {{BuildingId::RanchHouse, 2}, {BuildingId::YardPrairies, 1}};
    record.buildingsData.buildingsCurrencyPassiveFarmingStartDateTime[BuildingId::RanchHouse] =
        DateTime::From(2029, 1, 1);
    record.progressionData.skillsLevel = {{SkillId::Strength, 3}, {SkillId::Endurance, 1}};
    record.progressionData.skillsLevels = {{SkillId::Endurance, 5}};
    record.progressionData.acquiredAbstractRewardIds = {AbstractRewardId::NoAds};
    record.equipmentData.equipment[ItemSpecificType::Hat] = ItemId::Hat1;
    record.playerTasksData.taskProgressDataList = {{"Gather", 3, false}};
    record.playerTasksData.completedJourneyMissions = {"journey_29"};
    return record;
}
} // namespace

TEST(MigrationsTest, BringOldRecordsUpToDate)
{
    PlayerData record = MakeOldRecord(1500);
    Migrations::Apply(record, MakeConfig(), 2700);

    const ProgressionData& progression = record.progressionData;
    EXPECT_EQ(record.adventureData.unlockedFastTravelLocations,
              (std::vector{TrailhandSpawnLocationId::Ranch, TrailhandSpawnLocationId::MountainsLow,
                           TrailhandSpawnLocationId::JungleLow}));
    EXPECT_EQ(progression.skillsLevels.Get(SkillId::Strength), 3);
    EXPECT_EQ(progression.skillsLevels.Get(SkillId::Endurance), 5) << "the higher level stays";
    EXPECT_EQ(progression.introducedSkillsPopupTabs, std::vector{SkillsPopupTab::Trailhand});
    EXPECT_EQ(progression.acquiredAbstractRewardAmounts.Get(AbstractRewardId::SuperMule), 1);
    EXPECT_EQ(progression.acquiredAbstractRewardAmounts.Get(AbstractRewardId::NoAds), 1);
    EXPECT_EQ(progression.acquiredAbstractRewardAmounts.Get(AbstractRewardId::BlueprintHat), 4);
    EXPECT_EQ(progression.goalGateProgressLevel.Get(GoalGateId::Portal), 2);
    EXPECT_EQ(record.shopData.shopOfferPurchaseDictionary.Get("ShopMule"), 1u);
    EXPECT_EQ(progression.unlockedBuildingIds, (std::vector{BuildingId::WorkStationSaw, BuildingId::RanchHouse}));
    EXPECT_EQ(record.buildingsData.currencyPassiveFarmingStartDateTime.Get("RanchHouse"), DateTime::From(2029, 1, 1));
    EXPECT_EQ(record.playerTasksData.currentTaskProgressData, (TaskProgressData{"Gather", 3, false}));
    EXPECT_TRUE(progression.isTownGateOpen && progression.isWorldMapAvailable);
    EXPECT_EQ(record.equipmentData.equipmentBySpecificType.Get(ItemSpecificType::Hat), (ItemStack{ItemId::Hat1, 1, 0}));

    const std::string once = ToJson(record, Dialect::Record);
    Migrations::Apply(record, MakeConfig(), 2700);
    EXPECT_EQ(ToJson(record, Dialect::Record), once) << "a second time changes nothing";
}

TEST(MigrationsTest, OnlyTheStepsBetweenTwoVersions)
{
    const struct
    {
        int from, to;
        bool hasFastTravel, hasSkills, hasMule, hasPortal, wearsHat;
    } cases[] = {{1600, 2500, false, true, true, true, false},
                 {2300, 2300, false, false, false, false, false},
                 {2500, 2700, false, false, false, false, true},
                 {1501, 1502, true, false, false, false, false}};
    for (const auto& expected : cases)
    {
        PlayerData record = MakeOldRecord(expected.from);
        Migrations::Apply(record, MakeConfig(), expected.to);
        const ProgressionData& progression = record.progressionData;
        EXPECT_EQ(Contains(record.adventureData.unlockedFastTravelLocations, TrailhandSpawnLocationId::Ranch),
                  expected.hasFastTravel);
        EXPECT_EQ(progression.skillsLevels.Contains(SkillId::Strength), expected.hasSkills);
        EXPECT_EQ(progression.acquiredAbstractRewardAmounts.Contains(AbstractRewardId::SuperMule), expected.hasMule);
        EXPECT_EQ(progression.goalGateProgressLevel.Contains(GoalGateId::Portal), expected.hasPortal);
        EXPECT_EQ(record.equipmentData.equipmentBySpecificType.Contains(ItemSpecificType::Hat), expected.wearsHat);
    }
}
