#include "tests/support/SavedGame.hpp"

#include "engine/base/Json.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

namespace
{
struct PlayerDataServiceTest : testing::Test
{
    bool Start(const char* gameVersion = "0.27.0") { return game.Start(gameVersion); }
    PlayerDataService& Record() { return game.Record(); }
    std::int64_t& Coins() { return game.Coins(); }

    std::string Saved(std::int64_t coins, int versionCode, const DateTime& time)
    {
        PlayerData saved;
        saved.progressionData.currencies[Currency::Coins] = coins;
        saved.versionCode = versionCode;
        saved.lastSaveTimeUtc = time;
        return ToJson(saved, Dialect::Record);
    }

    TemporaryFolder folder;
    SavedGame game{folder.GetPath()};
    TestStorage& remote = game.remote;
};
} // namespace

TEST_F(PlayerDataServiceTest, TheLaterCopyIsPlayedWith)
{
    ASSERT_TRUE(Start());
    EXPECT_EQ(game.begins, 1);
    EXPECT_EQ(Record().GetPlayerData().startVersionCode, 2700);
    Coins() = 10;
    Record().SaveRemote();
    Coins() = 20;
    Record().SaveLocal();
    game.Settle();

    ASSERT_TRUE(Start());
    EXPECT_EQ(Coins(), 20) << "saved later on the device";
    EXPECT_EQ(game.begins, 1) << "nobody game.begins twice";
    EXPECT_EQ(Record().GetPlayerData().progressionData.gameSessionsNumber, 2);
    Coins() = 30;
    Record().SaveLocalNow();
    Coins() = 40;
    Record().SaveRemote();
    ASSERT_TRUE(Start());
    EXPECT_EQ(Coins(), 40) << "saved later on the server";
    EXPECT_NE(Files::Read(folder / PlayerDataService::ReplacedName).content.find("\"Coins\": 30"), std::string::npos);

    // The device's clock was set back: what is saved now is the latest all the same.
    game.main.time.SetUtc(DateTime::From(2001, 1, 1));
    Coins() = 50;
    Record().SaveLocalNow();
    ASSERT_TRUE(Start());
    EXPECT_EQ(Coins(), 50);
}

TEST_F(PlayerDataServiceTest, AServerThatIsAwayIsNoEmptyOne)
{
    ExpectLog("the server is away");
    remote.texts[PlayerDataService::RemotePath] = Saved(1000, 2700, DateTime::From(2030, 1, 1));
    remote.isAway = true;
    EXPECT_FALSE(Start());
    Record().SaveRemote();
    Record().SaveLocal();
    EXPECT_EQ(remote.writes, 0) << "a record that was never loaded is never saved";

    remote.isAway = false;
    EXPECT_TRUE(game.main.Await(Record().Load()).IsResolved()) << "the step of the start is tried again";
    EXPECT_EQ(Coins(), 1000);
}

TEST_F(PlayerDataServiceTest, ABrokenFileIsSetAsideAndTheOneBeforeItLoaded)
{
    ExpectLog("PlayerData.dat");
    ExpectLog("The server's copy of the record is broken");
    ExpectLog("ShopData: must be an object");
    ExpectLog("The player goes on with what could be read");
    ASSERT_TRUE(Start());
    const auto file = folder / PlayerDataService::FileName;
    for (const int coins : {10, 20})
    {
        Coins() = coins;
        Record().SaveLocalNow();
    }
    for (const char* const broken : {"{ \"VersionCode\": 27", "{}"})
    {
        ASSERT_FALSE(Files::Replace(file, broken));
        ASSERT_TRUE(Start());
        EXPECT_EQ(Coins(), 20) << broken;
        EXPECT_EQ(Files::Read(file.string() + ".broken").content, broken);
        Record().SaveLocalNow();
    }

    // One field of a kind that this game does not know. The copy before it is whole, and does not know of a payment.
    std::string text = Saved(30, 2700, DateTime::From(2030, 1, 1));
    text.insert(1, "\"ShopData\": 5,");
    std::string paid = text;
    paid.insert(paid.find("\"PaidProducts\":{") + 16, "\"payment\":" + ToJson(PurchaseId::GemsPack2, Dialect::Record));
    ASSERT_FALSE(Files::Replace(file, paid));
    ASSERT_TRUE(Start());
    EXPECT_EQ(Coins(), 20);
    EXPECT_EQ(Record().GetPlayerData().purchaseData.owedProducts.Get("payment"), PurchaseId::GemsPack2);
    Record().SaveLocalNow();

    // The same in both copies: the rest of the record is the player's.
    ASSERT_FALSE(Files::Replace(file, text));
    ASSERT_FALSE(Files::Replace(file, text));
    ASSERT_TRUE(Start());
    EXPECT_EQ(Coins(), 30);

    // The same on the server, for a device that has nothing.
    remote.texts[PlayerDataService::RemotePath] = text;
    std::filesystem::remove_all(folder.GetPath());
    ASSERT_TRUE(Start());
    EXPECT_EQ(Coins(), 30);
}

TEST_F(PlayerDataServiceTest, ALostRecordIsToldOfAlsoAfterATryThatFailed)
{
    ExpectLog("the server is away");
    ExpectLog("PlayerData.dat");
    ASSERT_FALSE(Files::Replace(folder / PlayerDataService::FileName, "{ half a rec"));
    remote.isAway = true;
    EXPECT_FALSE(Start());
    remote.isAway = false;
    EXPECT_TRUE(game.main.Await(Record().Load()).IsResolved());
    EXPECT_TRUE(std::filesystem::exists(Record().GetLostRecord()));
}

TEST_F(PlayerDataServiceTest, OneCopyThatCanBeReadIsEnough)
{
    ExpectLog("the server is away");
    ExpectLog("cannot be read or understood");
    ASSERT_TRUE(Start());
    Coins() = 10;
    Record().SaveRemote();
    Coins() = 20;
    Record().SaveLocalNow();
    const std::string onServer = remote.texts[PlayerDataService::RemotePath];

    remote.isAway = true;
    ASSERT_TRUE(Start());
    EXPECT_EQ(Coins(), 20);
    const int writes = remote.writes;
    Record().SaveRemote();
    EXPECT_EQ(remote.writes, writes) << "nothing lies over what was never read";
    remote.isAway = false;
    Record().SaveRemote();
    EXPECT_NE(remote.texts[PlayerDataService::RemotePath], onServer);
    EXPECT_EQ(Files::Read(folder / PlayerDataService::ReplacedName).content, onServer);

    // As unreadable as a broken disk.
    const auto breakFile = [&] {
        for (const char* const ending : {"", ".previous"})
        {
            const std::string file = (folder / PlayerDataService::FileName).string() + ending;
            std::filesystem::remove_all(file + ".broken");
            std::filesystem::remove(file);
            std::filesystem::create_directory(file);
        }
    };
    breakFile();
    ASSERT_TRUE(Start());
    EXPECT_EQ(Coins(), 20);
    EXPECT_TRUE(Record().GetLostRecord().empty());
    EXPECT_TRUE(Record().SaveLocalNow());

    breakFile();
    remote.texts.clear();
    ASSERT_TRUE(Start());
    EXPECT_EQ(Coins(), 0);
    EXPECT_TRUE(std::filesystem::exists(Record().GetLostRecord())) << "he is told that he begins anew";
    EXPECT_TRUE(Record().SaveLocalNow());
    ASSERT_TRUE(Start());
    EXPECT_TRUE(Record().GetLostRecord().empty()) << "once";
}

TEST_F(PlayerDataServiceTest, UploadsDoNotOvertakeEachOther)
{
    ExpectLog("The record is not saved on the server: lost on the way");
    ASSERT_TRUE(Start());
    remote.isSlow = true;
    for (Coins() = 1; Coins() <= 5; ++Coins())
        Record().SaveRemote();
    EXPECT_EQ(remote.writes, 1) << "one at a time";
    remote.isSlow = false;
    Coins() = 99;
    remote.pending.front().Reject("lost on the way");
    EXPECT_EQ(remote.writes, 2) << "then the newest state, however many were asked for";
    ASSERT_TRUE(Start());
    EXPECT_EQ(Coins(), 99);
}

TEST_F(PlayerDataServiceTest, VersionsMeetInOneRecord)
{
    const auto later = DateTime::From(2031, 1, 1);
    std::string newer = Saved(10, 2900, later);
    const std::string additions[] = {"\"Pets\":{\"Dog\":[9007199254740993,null]}", "\"NewThings\":\"a \\\"b\\\"\""};
    newer.insert(1, additions[0] + ",");
    newer.insert(newer.find("\"ShopData\":{") + 12, additions[1] + ",");
    remote.texts[PlayerDataService::RemotePath] = newer;
    ASSERT_TRUE(Start());
    Record().SaveRemote();
    for (const std::string& addition : additions)
        EXPECT_NE(remote.texts[PlayerDataService::RemotePath].find(addition), std::string::npos)
            << "what only the newer game knows is kept for it";
    EXPECT_EQ(Record().GetPlayerData().versionCode, 2900) << "an older game does not make the record older";
    EXPECT_EQ(remote.texts.count(PlayerDataService::RemoteBackupPath), 1u);

    const std::string old = Saved(10, 1499, later.AddSeconds(1));
    remote.texts[PlayerDataService::RemotePath] = old;
    ASSERT_TRUE(Start());
    EXPECT_EQ(remote.texts[PlayerDataService::RemoteBackupPath], old);
    EXPECT_EQ(Record().GetPlayerData().versionCode, 2700);
    EXPECT_EQ(Coins(), 0) << "too old: starts over";
    EXPECT_TRUE(Record().GetPlayerData().progressionData.shouldGrantProgressWipeCompensationGift);
    EXPECT_EQ(game.begins, 1);
}

// What a step does to it, MigrationsTest knows.
TEST_F(PlayerDataServiceTest, AnOlderRecordIsBroughtUpToThisGame)
{
    remote.texts[PlayerDataService::RemotePath] = Saved(10, 1501, DateTime::From(2030, 1, 1));
    ASSERT_TRUE(Start());
    const PlayerData& record = Record().GetPlayerData();
    EXPECT_TRUE(Contains(record.adventureData.unlockedFastTravelLocations, TrailhandSpawnLocationId::Ranch));
    EXPECT_EQ(record.versionCode, 2700);
    EXPECT_EQ(Coins(), 10);
    EXPECT_EQ(game.begins, 0) << "he goes on";
    Record().SaveLocalNow();
    ASSERT_TRUE(Start());
    EXPECT_EQ(Record().GetPlayerData().startVersionCode, 1501) << "the first that is known of him";
}

TEST_F(PlayerDataServiceTest, WhatHasNotChangedIsNotWrittenAgain)
{
    ASSERT_TRUE(Start());
    const auto isWritten = [&] {
        std::filesystem::remove(folder / PlayerDataService::FileName);
        Record().SaveLocal();
        game.Settle();
        return std::filesystem::exists(folder / PlayerDataService::FileName);
    };
    EXPECT_TRUE(isWritten());
    EXPECT_FALSE(isWritten());
    ++Coins();
    EXPECT_TRUE(isWritten());
    ++Coins();
    Record().SaveLocalNow();
    --Coins();
    EXPECT_TRUE(isWritten()) << "as it was before the last save, but not as it is in the file";
}

TEST_F(PlayerDataServiceTest, AFailedSaveIsToldOnce)
{
    ExpectLog("The record is not saved on the device");
    ASSERT_TRUE(Start());
    int told = 0, toldAgain = 0;
    auto& events = game.scope->Get<EventManager>();
    events.Listen<PlayerDataNotSavedEvent>(Record(), [&](const auto&) { ++told; });
    events.Listen<PlayerDataSavedAgainEvent>(Record(), [&](const auto&) { ++toldAgain; });
    // A folder in the place of the file that is written first.
    const std::filesystem::path obstacle = (folder / PlayerDataService::FileName).string() + ".new";
    std::filesystem::create_directories(obstacle / "inside");
    for (int i = 0; i < 2; ++i)
    {
        Record().SaveLocal();
        game.Settle();
    }
    EXPECT_EQ(told, 1);
    EXPECT_EQ(toldAgain, 0);
    std::filesystem::remove_all(obstacle);
    for (int i = 0; i < 2; ++i)
    {
        Record().SaveLocal();
        game.Settle();
    }
    EXPECT_EQ(toldAgain, 1);
    EXPECT_TRUE(Files::Read(folder / PlayerDataService::FileName).IsFound());
}
