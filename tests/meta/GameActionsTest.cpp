#include "game/config/rows/JourneyRows.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/Journey.hpp"
#include "tests/meta/JourneyPlayer.hpp"
#include "tests/support/TestLog.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace
{
using Type = GameActionType;
using testing::ElementsAre;

GameActionRow MakeAction(std::string id, Type type, int value = 0, bool canBeHigher = false)
{
    GameActionRow row;
    row.id = std::move(id);
    row.type = type;
    row.value = value;
    row.valueCanBeHigher = canBeHigher;
    return row;
}

// What was announced, such as "Cow+1", since it was last asked.
class Announced
{
public:
    explicit Announced(JourneyPlayer& player)
    {
        player.Hear<GameActionTriggeredEvent>([this](const GameActionTriggeredEvent& event) {
            _heard.push_back(event.gameActionId + (event.delta < 0 ? "" : "+") + std::to_string(event.delta));
        });
    }
    std::vector<std::string> Take() { return std::exchange(_heard, {}); }

private:
    std::vector<std::string> _heard;
};
} // namespace

TEST(GameActionsTest, RowsThatNameItComeFirstAndTestItsOwnValue)
{
    ConfigTables tables;
    tables.gameActions.Add(MakeAction("Third", Type::ItemCrafted, 3));
    GameActionRow axe = MakeAction("Axe", Type::ItemCrafted, 2, true);
    axe.itemIds = {"Bow1", "Axe1"};
    tables.gameActions.Add(axe);
    GameActionRow inDesert = MakeAction("InDesert", Type::ItemCrafted);
    inDesert.biomeId = BiomeId::Desert;
    tables.gameActions.Add(inDesert);
    tables.gameActions.Add(MakeAction("Any", Type::ItemCrafted));
    JourneyPlayer player(std::move(tables));
    player.Begin();
    Announced announced(player);
    auto& actions = player.Of<GameActionsService>();

    const struct
    {
        const char* id;
        std::int64_t value, total;
        std::vector<std::string> triggered;
    } cases[] = {{"Axe1", 1, 1, {"Any+7"}},
                 {"Axe1", 2, 3, {"Axe+7", "Third+7", "Any+7"}},
                 {"Axe1", 5, 4, {"Axe+7", "Any+7"}},
                 {"axe1", 5, 3, {"Third+7", "Any+7"}},
                 {"", 5, 3, {"Third+7", "Any+7"}}};
    for (const auto& expected : cases)
    {
        actions.CheckDefinedGameAction({.gameAction = Type::ItemCrafted,
                                        .about = expected.id,
                                        .amount = 7,
                                        .value = expected.value,
                                        .total = expected.total});
        EXPECT_EQ(announced.Take(), expected.triggered) << expected.id << " " << expected.value;
    }
    actions.CheckDefinedGameAction(
        {.gameAction = Type::ItemCrafted, .about = "Bow1", .value = 2, .total = 3, .isForNamedRowsOnly = true});
    EXPECT_THAT(announced.Take(), ElementsAre("Axe+1"));
    EXPECT_EQ(actions.GetTimesTriggered("Axe"), 3);
    EXPECT_EQ(actions.GetTimesTriggered("InDesert"), 0) << "no level of it is loaded";
    EXPECT_EQ(actions.GetTimesTriggered("Unknown"), 0);
}

TEST(GameActionsTest, HugeAmountsStopAtTheEnds)
{
    ConfigTables tables;
    tables.gameActions.Add(MakeAction("Money", Type::CurrencyEarned));
    JourneyPlayer player(std::move(tables));
    player.Begin();
    Announced announced(player);
    player.Raise(CurrencyChangedEvent{Currency::Coins, 0, 5'000'000'000, {}});
    player.Raise(CurrencyChangedEvent{Currency::Coins, 50, 0, {}});
    EXPECT_THAT(announced.Take(), ElementsAre("Money+2147483647", "Money-50"));
}

// The counts of the next start, by the record alone.
TEST(GameActionsTest, ThePastCountsAfterARestart)
{
    ExpectLog("The mission GatherTwigs is passed by");
    PlayerData record;
    record.hintTutorialData.currentHintTutorialStep = HintTutorialStep::CatchMoreCattle;
    record.playerTasksData.completedJourneyMissions = {"GatherTwigs", "Gone"};
    record.progressionData.gameSessionsNumber = 4;
    record.progressionData.levelLoadedTimes["PrairiesLevel"] = 3;
    record.progressionData.skillsLevels[SkillId::Lassoing] = 3;
    record.inventoryData.saddlebagItemStacks = {{ItemId::Wood, 3}, {ItemId::None, 9}, {ItemId::Twigs, 4}};
    record.adventureData.completedBiomeBosses = {BiomeId::Prairies, BiomeId::Desert};

    ConfigTables tables;
    tables.journeyMissions.Add({"GatherTwigs", 10, false, "GatherTwigs"});
    std::vector<int> expected;
    const auto expect = [&](GameActionRow row, int count) {
        row.id = std::to_string(expected.size());
        expected.push_back(count);
        tables.gameActions.Add(std::move(row));
    };
    const auto named = [](auto GameActionRow::* filter, auto name, Type type, int value) {
        GameActionRow row = MakeAction("", type, value);
        row.*filter = name;
        return row;
    };
    using Names = std::vector<std::string>;
    expect(named(&GameActionRow::tutorialStepId, "CatchFirstCattle", Type::TutorialStepCompleted, 1), 1);
    expect(named(&GameActionRow::tutorialStepId, "CatchMoreCattle", Type::TutorialStepCompleted, 1), 0);
    expect(named(&GameActionRow::journeyMissionId, "GatherTwigs", Type::JourneyMissionCompleted, 1), 1);
    expect(MakeAction("", Type::JourneyMissionCompleted, 2), 1);
    expect(MakeAction("", Type::NewGameSession, 4), 2); // this session has just begun
    expect(MakeAction("", Type::NewGameSession, 3, true), 2);
    expect(named(&GameActionRow::levelName, "PrairiesLevel", Type::LevelLoaded, 0), 2); // one too few
    expect(named(&GameActionRow::levelName, "PrairiesLevel", Type::LevelLoaded, 3), 1);
    expect(named(&GameActionRow::gameActionTriggerId, "VendorLady", Type::GameActionTriggerEnter, 0), -1);
    expect(named(&GameActionRow::itemIds, Names{"Wood", "Twigs"}, Type::ItemAddedToSaddlebag, 0), 5);
    expect(MakeAction("", Type::ItemAddedToSaddlebag), 7);
    expect(named(&GameActionRow::skillId, "Lassoing", Type::SkillUpgraded, 3), 0); // two upgrades
    expect(named(&GameActionRow::skillId, "Lassoing", Type::SkillUpgraded, 2), 1);
    expect(MakeAction("", Type::BossDefeated, 2, true), 1);
    expect(MakeAction("", Type::CattleCaught), 0);

    JourneyPlayer player(std::move(tables), record);
    player.Begin();
    for (std::size_t i = 0; i < expected.size(); ++i)
        EXPECT_EQ(player.Of<GameActionsService>().GetTimesTriggered(std::to_string(i)), expected[i]) << "row " << i;
}

TEST(GameActionsTest, WhatPassesByTimeGoesOnWhileTimeStands)
{
    ConfigTables tables;
    tables.gameActions.Add(MakeAction("EveryTwoSeconds", Type::TimePassed, 2));
    JourneyPlayer player(std::move(tables));
    player.Begin();
    player.Wait(1.5);
    EXPECT_EQ(player.Of<GameActionsService>().GetTimesTriggered("EveryTwoSeconds"), 0);
    player.Wait(5);
    EXPECT_EQ(player.Of<GameActionsService>().GetTimesTriggered("EveryTwoSeconds"), 3);
}
