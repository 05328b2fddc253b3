#include "engine/platform/Device.hpp"
#include "engine/platform/Files.hpp"
#include "engine/sandbox/EventJournal.hpp"
#include "engine/sandbox/PhoneScript.hpp"
#include "engine/sandbox/SandboxNotificationCenter.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/MainThread.hpp"
#include "tests/support/TemporaryFolder.hpp"

#include <gtest/gtest.h>

namespace
{
struct SandboxTest : testing::Test
{
    SandboxTest()
    {
        AddPhoneSettings(classes);
        script.Take(assets, main.calls, main.worker);
    }

    void Wait(double seconds)
    {
        main.time.Pass(seconds);
        main.Await(main.calls.Wait(Clock::Real, 0.5));
        main.worker.WaitForAll();
    }

    MainThread main;
    ClassRegistry classes;
    SettingsAssets assets{SOURCE_FOLDER "/content/settings", FieldContext(classes)};
    TemporaryFolder folder;
    ByHand<PhoneScript> script;
};

struct NoticingDevice : DesktopDevice
{
    NoticingDevice() : DesktopDevice({"Test", "1"}) {}
    bool ShowNotice(const std::string& title, const std::string&) override
    {
        shown += title + " ";
        return true;
    }
    std::string shown;
};
} // namespace

TEST_F(SandboxTest, AnswersAsTheScriptSays)
{
    const struct
    {
        const char* reaction;
        std::optional<PhoneReply> atOnce, later;
    } cases[] = {
        {"Review=Yes", PhoneReply::Yes, PhoneReply::Yes},
        {"review=failed", PhoneReply::Failed, PhoneReply::Failed},
        {"Review=No:3", {}, PhoneReply::No},
        {"Review=Never", {}, {}},
        {"Review=Yes:3:thread", {}, PhoneReply::Yes},
    };
    for (const auto& [reaction, atOnce, later] : cases)
    {
        ASSERT_TRUE(script.SetReaction(reaction));
        std::optional<PhoneReply> answer;
        std::thread::id thread = std::this_thread::get_id();
        script.Answer(PhoneQuestion::Review, [&](PhoneReply reply) {
            answer = reply;
            thread = std::this_thread::get_id();
        });
        EXPECT_EQ(answer, atOnce) << reaction;
        Wait(4);
        EXPECT_EQ(answer, later) << reaction;
        EXPECT_EQ(thread != std::this_thread::get_id(), script.GetReaction(PhoneQuestion::Review).isFromOtherThread);
    }
    for (const char* const nonsense : {"Review", "Review=Maybe", "Weather=Yes", "Review=Yes:soon", "Review=Yes:-1"})
        EXPECT_FALSE(script.SetReaction(nonsense)) << nonsense;
}

TEST_F(SandboxTest, TheJournalIsReadByPeopleAndForgetsOldDays)
{
    const auto file = folder / "events.txt";
    const auto open = [&] {
        auto journal = std::make_unique<ByHand<EventJournal>>(file);
        journal->Take(main.clocks, main.worker);
        journal->Initialize();
        main.worker.WaitForAll();
        return journal;
    };
    auto journal = open();
    for (const double days : {0, 2, 4})
    {
        main.time.Pass(days * 86400);
        journal->Write("COW_CAUGHT", {{"day", days}});
    }
    journal->Flush();
    main.time.Pass(2 * 86400);
    EXPECT_EQ(Files::Read(file).content.substr(0, 10), "2030-06-01");
    journal = open();
    EXPECT_EQ(Files::Read(file).content.substr(0, 10), "2030-06-03");
    main.time.Pass(8 * 86400);
    journal = open();
    journal->Write("SAID", {{"words", "two, \"or\"\nthree"}, {"count", 3}, {"is_loud", true}, {"nothing", {}}});
    journal->Tick();
    main.worker.WaitForAll();
    EXPECT_EQ(
        Files::Read(file).content,
        "2030-06-17 00:00:00  SAID  words: \"two, \\\"or\\\"\\nthree\", count: 3, is_loud: True, nothing: \"\"\n");
}

TEST_F(SandboxTest, NotificationsComeInTheirTurnAndCanBeTakenBack)
{
    NoticingDevice device;
    ByHand<SandboxNotificationCenter> center(folder / "notifications.txt");
    center.Take(script, device, main.clocks, main.calls);
    const DateTime now = main.clocks.GetLocal();
    for (const auto& [title, seconds] : {std::pair("later", 7200), std::pair("soon", 60), std::pair("last", 90000)})
        EXPECT_TRUE(center.Schedule({title, "body", "channel", "icon", now.AddSeconds(seconds)}));
    EXPECT_TRUE(Files::Read(folder / "notifications.txt").content.starts_with("2030-06-01 00:01:00  soon  body\n"));
    Wait(61);
    EXPECT_EQ(device.shown, "soon ");
    Wait(7200);
    EXPECT_EQ(device.shown, "soon later ");
    center.CancelAll();
    EXPECT_EQ(Files::Read(folder / "notifications.txt").content, "");
    Wait(90000);
    EXPECT_EQ(device.shown, "soon later ");
}
