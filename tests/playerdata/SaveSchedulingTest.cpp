#include "game/playerdata/save/PlayerSaveSchedulingService.hpp"

#include "game/contracts/Experience.hpp"
#include "game/contracts/Purchases.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/MainThread.hpp"
#include "tests/support/Player.hpp"

#include <gtest/gtest.h>

TEST(SaveSchedulingTest, SavesByTwoClocksAndWhenItMatters)
{
    ConfigTables tables;
    tables.settings.secondsBetweenLocalAutoSaves = 0; // a slip in the balance
    tables.settings.secondsBetweenRemoteAutoSaves = 20;
    const Config config(std::move(tables));
    MainThread main;
    TestRecord record;
    EventManager events;
    ByHand<PlayerSaveSchedulingService> scheduling;
    scheduling.Take(record, config, main.calls, events);
    scheduling.Initialize();

    const auto pass = [&](double seconds) {
        record.savedLocal = record.savedRemote = 0;
        main.Await(main.calls.Wait(Clock::Real, seconds));
        return std::pair(record.savedLocal, record.savedRemote);
    };
    EXPECT_EQ(pass(19), std::pair(3, 0)) << "never in every frame";
    EXPECT_EQ(pass(2), std::pair(1, 1));
    events.Raise(PurchaseCompletedEvent{PurchaseId::GemsPack1});
    EXPECT_EQ(record.savedRemote, 2) << "at once";
    EXPECT_EQ(pass(19), std::pair(3, 0)) << "and then its whole time again";
    events.Raise(ProgressionLevelUpEvent{LevelLockType::Trailhand, 2});
    EXPECT_EQ(pass(0.1), std::pair(1, 0)) << "a new level, in the next frame";
    scheduling.OnApplication(ApplicationNotice::Quit);
    EXPECT_EQ(record.savedLocal, 2);
}
