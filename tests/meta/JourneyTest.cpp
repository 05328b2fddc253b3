#include "game/contracts/Journey.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/Experience.hpp"
#include "tests/meta/JourneyPlayer.hpp"
#include "tests/support/TestLog.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace
{
using testing::ElementsAre;

constexpr CurrencyAmount TenCoins{Currency::Coins, 10};

PlayerTaskRow MakeTask(std::string id, PlayerTaskAction action, int target, CurrencyAmount pays = TenCoins)
{
    PlayerTaskRow row;
    row.id = std::move(id);
    row.playerTaskAction = action;
    row.trackValue = target;
    row.currencyReward = pays;
    return row;
}

// Rope cows, craft an axe (which counts ahead of its mission), a mission without a task, own wood.
ConfigTables MakeJourney()
{
    ConfigTables tables;
    tables.items = TestConfig::GetBalance().items;
    tables.settings = TestConfig::GetBalance().GetTables().settings;
    PlayerTaskRow cows = MakeTask("Cows", PlayerTaskAction::Catch, 3);
    cows.nonPlayerEntityIds = {NonPlayerEntityId::Cow1};
    cows.xpReward = 500; // money goes first
    PlayerTaskRow axe = MakeTask("Axe", PlayerTaskAction::ClaimItem, 1);
    axe.itemIds = {ItemId::Axe1};
    axe.trackProgressInBackground = true;
    PlayerTaskRow wood = MakeTask("Wood", PlayerTaskAction::OwnItem, 6);
    wood.itemIds = {ItemId::Wood};
    wood.absoluteTrackValue = true;
    for (const PlayerTaskRow& task : {cows, axe, wood})
        tables.playerTasks.Add(task);
    int order = 0;
    for (const char* id : {"Cows", "Axe", "NoTask", "Wood"})
        tables.journeyMissions.Add({id, order += 10, false, id});
    tables.settings.delayBeforeAutoClaimingMission = 0.8f;
    tables.settings.delayBeforeAssigningNextMission = 1.2f;
    tables.settings.unlockJourneyTrigger = "Start";
    GameActionRow start;
    start.id = "Start";
    tables.gameActions.Add(start);
    return tables;
}

PlayerData Traveller()
{
    PlayerData record;
    record.progressionData.isPlayerJourneyAvailable = true;
    return record;
}

const CaughtCattleEvent Cow{NonPlayerEntityId::Cow1, BiomeId::Prairies};
const CaughtCattleEvent Turkey{NonPlayerEntityId::Turkey1, BiomeId::Prairies};
const ItemAssignedEvent ClaimedAxe{
    {ItemContainerType::Saddlebag, 0}, ItemId::Axe1, 1, 1, 0, ItemTransactionType::Assign,
    ItemTransactionReason::Claim,      true};

std::string CurrentMission(const JourneyPlayer& player)
{
    const JourneyMissionRow* const mission = player.Of<PlayerJourneyService>().GetCurrentJourneyMission();
    return mission ? mission->id : "";
}
int Progress(const JourneyPlayer& player)
{
    return player.Of<PlayerJourneyService>().GetCurrentPlayerTaskInfo()->GetProgress().GetValue();
}
} // namespace

TEST(JourneyTest, EachMissionIsPaidAndFollowedByTheNext)
{
    ExpectLog("The mission NoTask is passed by");
    ExpectLog("Nothing will ever open by the game action");
    JourneyPlayer player(MakeJourney());
    player.Begin();
    player.Raise(Cow);
    EXPECT_EQ(CurrentMission(player), "") << "it has not begun";
    player.Of<GameActionsService>().TriggerGameAction("Start");
    EXPECT_EQ(CurrentMission(player), "Cows");
    EXPECT_TRUE(player.Record().progressionData.isPlayerJourneyAvailable);

    std::vector<std::string> missions;
    player.Hear<PlayerJourneyMissionChangedEvent>(
        [&](const auto& event) { missions.push_back(event.journeyMissionId); });
    player.Raise(Turkey);
    player.Raise(ClaimedAxe); // ahead of its mission
    for (int i = 0; i < 4; ++i)
        player.Raise(Cow);
    EXPECT_EQ(Progress(player), 3);
    EXPECT_EQ(player.Coins(), 0);
    player.Wait(1);
    EXPECT_EQ(player.Coins(), 10);
    EXPECT_TRUE(missions.empty());
    player.Wait(1.3);
    EXPECT_EQ(CurrentMission(player), "Axe");
    player.Wait(2.3);
    EXPECT_EQ(player.Coins(), 20) << "it was made already";
    EXPECT_THAT(missions, ElementsAre("Axe", "Wood"));
    EXPECT_EQ(player.Record().progressionData.experience, 0);

    player.Items().Give({ItemId::Wood, 8}, ItemTransactionReason::None, true);
    EXPECT_EQ(Progress(player), 8) << "what is measured is not capped";
    player.Wait(3);
    EXPECT_THAT(missions, ElementsAre("Axe", "Wood", ""));
    EXPECT_EQ(player.Coins(), 30);
}

TEST(JourneyTest, WhatHeWearsIsHisToo)
{
    ExpectLog("The mission NoTask is passed by");
    ExpectLog("Nothing will ever open by the game action");
    ConfigTables tables = MakeJourney();
    PlayerTaskRow hats = MakeTask("Hats", PlayerTaskAction::OwnItem, 2);
    hats.itemIds = {ItemId::Hat1};
    tables.playerTasks.Add(hats);
    tables.journeyMissions.Add({"Hats", 50, false, "Hats"});
    PlayerData record = Traveller();
    record.inventoryData.saddlebagItemStacks.resize(1);
    JourneyPlayer player(std::move(tables), record);
    player.Begin();
    player.Of<PlayerJourneyService>().AssignJourneyMissionWithId("Hats");
    for (const int owned : {1, 2}) // the first he puts on at once
    {
        EXPECT_EQ(player.Get<SaddlebagService>().Add({ItemId::Hat1, 1, 0}, ItemTransactionReason::Claim, true), 0);
        EXPECT_EQ(Progress(player), owned);
    }
}

// The game ends at any moment of a mission, and begins again.
TEST(JourneyTest, ARestartPaysOnceAndGoesOn)
{
    ExpectLog("The mission NoTask is passed by");
    ExpectLog("Nothing will ever open by the game action");
    for (const double endsAfter : {0.0, 0.5, 1.0, 1.9, 2.5})
    {
        JourneyPlayer player(MakeJourney(), Traveller());
        player.Begin();
        for (int i = 0; i < 3; ++i)
            player.Raise(Cow);
        player.Wait(endsAfter);

        JourneyPlayer again(MakeJourney(), player.Record());
        again.Begin();
        again.Wait(2.3);
        EXPECT_EQ(CurrentMission(again), "Axe") << endsAfter;
        EXPECT_EQ(again.Coins(), 10) << endsAfter;
    }
}

TEST(JourneyTest, AnotherBalanceKeepsThePlayerGoing)
{
    ExpectLog("The mission NoTask is passed by");
    ExpectLog("Nothing will ever open by the game action");
    PlayerData record = Traveller();
    PlayerTasksData& tasks = record.playerTasksData;
    tasks.completedJourneyMissions = {"Cows", "Removed"};
    tasks.highestCompletedJourneyMissionIndex = 10;
    tasks.currentJourneyMissionId = "RemovedToo";
    tasks.currentTaskProgressData = TaskProgressData{"RemovedToo", 2};
    JourneyPlayer player(MakeJourney(), record);
    player.Begin();
    EXPECT_EQ(CurrentMission(player), "Axe");
}

TEST(JourneyTest, AFaultyBalanceOnlyInterruptsAMission)
{
    ExpectLog("is passed by");
    ExpectLog("Nothing will ever open by the game action");
    ConfigTables sound = MakeJourney();
    PlayerTaskRow turkeys = MakeTask("Turkeys", PlayerTaskAction::Catch, 5);
    turkeys.nonPlayerEntityIds = {NonPlayerEntityId::Turkey1};
    turkeys.trackProgressInBackground = true;
    sound.playerTasks.Add(turkeys);
    sound.journeyMissions.Add({"Turkeys", 15, false, "Turkeys"});
    sound.journeyMissions.SortBy(&JourneyMissionRow::order);
    ConfigTables faulty = sound;
    faulty.journeyMissions = {};
    faulty.journeyMissions.Add({"Turkeys", 15, false, "Turkeys"});

    PlayerData record = Traveller();
    const auto start = [&](const ConfigTables& balance, std::string_view mission, int reached) {
        JourneyPlayer player(balance, record);
        player.Begin();
        EXPECT_EQ(CurrentMission(player), mission);
        EXPECT_EQ(Progress(player), reached);
        player.Raise(Cow);
        player.Raise(Turkey);
        player.Wait(2.3);
        record = player.Record();
    };
    start(sound, "Cows", 0); // the turkey counts ahead of its mission
    start(sound, "Cows", 1);
    start(faulty, "Turkeys", 2);
    start(sound, "Cows", 2);
    start(sound, "Turkeys", 4);
}

// One that was put in later comes to whoever is past it: each start goes one completed step back.
TEST(JourneyTest, AMissionPutInLaterIsReachedInTheEnd)
{
    ExpectLog("The mission NoTask is passed by");
    ExpectLog("Nothing will ever open by the game action");
    PlayerData record = Traveller();
    record.playerTasksData.completedJourneyMissions = {"Axe", "Wood"};
    record.playerTasksData.highestCompletedJourneyMissionIndex = 40;
    std::vector<std::string> missions;
    for (int start = 0; start < 3; ++start)
    {
        JourneyPlayer player(MakeJourney(), record);
        player.Begin();
        missions.push_back(CurrentMission(player));
        record = player.Record();
    }
    EXPECT_THAT(missions, ElementsAre("", "Cows", "Cows"));
}

TEST(JourneyTest, ToolsEndMissionsAndGoToAnyOfThem)
{
    ExpectLog("The mission NoTask is passed by");
    ExpectLog("Nothing will ever open by the game action");
    JourneyPlayer player(MakeJourney());
    player.Begin();
    auto& journey = player.Of<PlayerJourneyService>();
    journey.CompleteMissions(2);
    EXPECT_EQ(player.Coins(), 20);
    EXPECT_EQ(CurrentMission(player), "Wood");
    EXPECT_TRUE(journey.AssignJourneyMissionWithId("Cows"));
    EXPECT_FALSE(journey.AssignJourneyMissionWithId("NoTask"));
    EXPECT_EQ(CurrentMission(player), "Cows");
    journey.CompleteMissions(50);
    EXPECT_EQ(CurrentMission(player), "");
}
