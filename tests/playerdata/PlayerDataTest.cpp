#include "game/playerdata/record/PlayerData.hpp"

#include "engine/base/Json.hpp"
#include "engine/platform/Files.hpp"
#include "game/config/rows/ItemRows.hpp"

#include <gtest/gtest.h>

namespace
{
// Every kind of value that the format knows: ids alone, in lists and as keys, dates with and without a zone, absent
// records, rows of the balance, and a number that no enum has any more.
PlayerData MakeRecord()
{
    const DateTime noon = DateTime::From(2030, 6, 1, 12);
    PlayerData record = PlayerData::MakeNew(noon);
    record.lastSaveTimeUtc = noon + TimeSpan{5'000'000};
    record.versionCode = 2700;
    record.startVersionCode = 2500;

    ProgressionData& progression = record.progressionData;
    progression.levelLoadedTimes["PrairiesLevel"] = 7;
    progression.currencies = {{Currency::HardCurrency, 20}, {Currency::Coins, 9223372036854775807}};
    progression.cattleYardPlayerDataList = {{BiomeId::Prairies, {{3, NonPlayerEntityId::Cow1}}}};
    progression.currentHorseId = HorseId::BaseHorse;
    ItemRow hat;
    hat.id = "Hat1";
    hat.price = {Currency::Coins, 30};
    progression.currentRecipeItemSettings = std::make_shared<ItemRow>(hat);
    progression.acquiredAbstractRewardAmounts[static_cast<AbstractRewardId>(123456)] = 1;
    progression.skillsLevels[SkillId::Strength] = 4;

    record.inventoryData.saddlebagItemStacks = {{ItemId::Wood, 12, 0}, {}, {static_cast<ItemId>(111111), 2, 1}};
    record.inventoryData.muleEntitiesToDeliver = {NonPlayerEntityId::Cow2, NonPlayerEntityId::Cow2};
    record.analyticsData[AnalyticsCounter::CoinsGainedOverall] = 5000;
    record.analyticsData[AnalyticsCounter::AdsIconSeen] = 2;
    record.analyticsData.timeSpentWithAutoLoot = 12.25;
    record.playerTasksData.currentTaskProgressData = {"GatherTwigs", 3, false};
    record.equipmentData.equipmentBySpecificType[ItemSpecificType::Hat] = {ItemId::Hat1, 1, 2};
    record.itemCraftingData.AddCrafter(CrafterId::Workshop);
    record.itemCraftingData.Start(CrafterId::Workbench, {"WoodPlank", 5}, noon);
    record.purchaseData.pendingPurchases = {{PurchaseId::GemsPack1, PurchaseType::ShopCurrencyPack, "gems1"}};
    record.adventureData.openedBiomeBosses = {BiomeId::Prairies};
    record.adventureData.bossAttempts[BiomeId::Prairies] = 2;
    record.shopData.shopOfferDataDictionary["Starter"] = {noon, {}, {}};
    return record;
}

std::string Write(const PlayerData& record)
{
    return record.ToJson(Layout::Indented);
}
} // namespace

// Players' records are in this format. A new key is added to the file. If one has changed or gone, players would lose
// what it kept: it needs a migration.
TEST(PlayerDataTest, IsWrittenAsEver)
{
    const FileRead reference = Files::Read(SOURCE_FOLDER "/tests/playerdata/record.json");
    ASSERT_TRUE(reference.IsFound());
    EXPECT_EQ(Write(MakeRecord()) + "\n", reference.content);

    Problems problems;
    const auto read = PlayerData::Read(reference.content, problems);
    ASSERT_TRUE(read) << problems.ToText();
    EXPECT_EQ(Write(*read) + "\n", reference.content);
}

TEST(PlayerDataTest, AFinishedBatchJoinsWhatWaitsOfTheSameRecipe)
{
    ItemCraftingData crafting;
    for (const int amount : {5, 3})
    {
        crafting.Start(CrafterId::Workbench, {"WoodPlank", amount}, DateTime::From(2030, 1, 1));
        crafting.Complete(CrafterId::Workbench);
        EXPECT_EQ(crafting.FindRunning(CrafterId::Workbench), nullptr);
    }
    EXPECT_EQ(crafting.Claim(CrafterId::Workbench, "WoodPlank", 2), 2);
    EXPECT_EQ(crafting.CountReady(CrafterId::Workbench, "WoodPlank"), 6);
    EXPECT_EQ(crafting.Claim(CrafterId::Workbench, "WoodPlank", 100), 6);
    EXPECT_TRUE(crafting.readyToClaimRecipeStacksByCrafterId[CrafterId::Workbench].empty());
}
