#include "engine/base/TimeProviderService.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/playerdata/save/PlayerDataService.hpp"
#include "game/playerdata/save/VersionService.hpp"
#include "game/services/server/ServerStorage.hpp"
#include "tests/support/ServerAndClient.hpp"
#include "tests/support/TestConfig.hpp"

#include <gtest/gtest.h>

namespace
{
struct SecondDeviceTest : testing::Test, ServerAndClient
{
    // A start with an empty folder of its own, on the account of this test's device.
    PlayerDataService& Start(const TemporaryFolder& device)
    {
        record.reset();
        record = std::make_unique<Scope>(client.get());
        record->BindExisting<EventManager>(events);
        record->Bind<ServerStorage, IRemoteStorage>();
        record->Bind<TimeProviderService, ITimeProviderService>();
        record->Bind<VersionService>();
        auto& service = record->Make<PlayerDataService>(device.GetPath());
        record->Compose();
        Await(service.Load());
        service.InitializePlayerData(TestConfig::GetBalance());
        return service;
    }
    ~SecondDeviceTest() override { record.reset(); }

    EventManager events;
    std::unique_ptr<Scope> record;
};
} // namespace

TEST_F(SecondDeviceTest, FindsTheRecordOfTheAccount)
{
    const TemporaryFolder first, second;
    PlayerDataService& played = Start(first);
    // More than anybody owns, so that the server's limit is far from any real record.
    PlayerData& data = played.GetPlayerData();
    for (const ItemRow& item : TestConfig::GetBalance().items)
        data.inventoryData.trunkItemStacks.push_back({item.itemId, item.maxStackAmount, 0});
    for (const PlayerTaskRow& task : TestConfig::GetBalance().playerTasks)
        data.playerTasksData.journeyTaskProgressDataDictionary[task.id] = {task.id, 12345, true};
    for (const DialogRow& dialog : TestConfig::GetBalance().dialogs)
        data.progressionData.dialogsSeen.push_back(dialog.id);
    played.SaveRemote();
    mainThread.Await(mainThread.calls.Wait(Clock::Real, 5));

    const std::string saved = played.ToJson();
    EXPECT_LT(http.lastBody.size(), 262144u / 2);
    PlayerData& found = Start(second).GetPlayerData();
    EXPECT_EQ(--found.progressionData.gameSessionsNumber, 1);
    EXPECT_EQ(found.ToJson(Layout::Compact), saved);
}

// The tablet was on all the while, and saves after the phone.
TEST_F(SecondDeviceTest, LosesNothingThatWasPaidOnTheFirst)
{
    const TemporaryFolder phone, tablet;
    const auto save = [this](PlayerDataService& service) {
        service.SaveRemote();
        EXPECT_TRUE(service.SaveLocalNow());
        mainThread.Await(mainThread.calls.Wait(Clock::Real, 5));
    };
    save(Start(phone));
    const PlayerData before = Start(tablet).GetPlayerData();
    PlayerDataService& paying = Start(phone);
    PurchaseData& purchases = paying.GetPlayerData().purchaseData;
    purchases.paidTransactions = {"payment"};
    purchases.paidProducts["payment"] = PurchaseId::GemsPack2;
    save(paying);
    PlayerDataService& onTablet = Start(tablet);
    onTablet.GetPlayerData().purchaseData = before.purchaseData;
    save(onTablet);
    EXPECT_EQ(Start(phone).GetPlayerData().purchaseData.owedProducts.Get("payment"), PurchaseId::GemsPack2);
}
