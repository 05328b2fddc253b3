#include "engine/base/TimeProviderService.hpp"
#include "engine/platform/Preferences.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/services/notifications/LocalNotificationsService.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/MainThread.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestConfig.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

namespace
{
struct Phone : INotificationCenter
{
    void AddChannel(const std::string&, const std::string&, const std::string&, PhoneAnswer<bool> answer) override
    {
        answer(isReady);
    }
    void RequestPermission(PhoneAnswer<NotificationPermission> answer) override
    {
        ++asked;
        answer(permission);
    }
    bool Schedule(const Notification& notification) override
    {
        due.push_back(notification.when);
        return true;
    }
    void CancelAll() override { due.clear(); }

    bool isReady = true;
    NotificationPermission permission = NotificationPermission::Allowed;
    int asked = 0;
    std::vector<DateTime> due;
};

// One run of the game on a phone.
struct PhoneRun : Owner
{
    PhoneRun(MainThread& main, Preferences& preferences, Phone& phone)
    {
        calendar.Take(main.clocks);
        service.Take(phone, main.dispatcher, preferences, config, calendar, main.clocks, texts, events);
        main.Await(service.Begin());
    }

    EventManager events;
    TestConfig config;
    ByHand<TimeProviderService> calendar;
    Localization texts{""};
    ByHand<LocalNotificationsService> service;
};

struct NotificationsTest : testing::Test
{
    MainThread main;
    TemporaryFolder folder;
    Preferences preferences{folder / "preferences.json"};
    Phone phone;
};
} // namespace

TEST_F(NotificationsTest, ThePlayerIsAskedUntilHeHasMadeUpHisMind)
{
    const struct
    {
        NotificationPermission answer;
        bool isAllowed;
        int askedInTwoRuns;
    } cases[] = {{NotificationPermission::Denied, false, 2},
                 {NotificationPermission::Blocked, false, 2},
                 {NotificationPermission::DeniedForGood, false, 1},
                 {NotificationPermission::Allowed, true, 1}};
    for (const auto& [answer, isAllowed, askedInTwoRuns] : cases)
    {
        preferences.Delete("notifications_authorization_passed");
        preferences.Delete("notifications_disabled");
        phone.permission = answer;
        phone.asked = 0;
        for (int run = 0; run < 2; ++run)
            EXPECT_EQ(PhoneRun(main, preferences, phone).service.AreNotificationsEnabled(), isAllowed);
        EXPECT_EQ(phone.asked, askedInTwoRuns);
    }
}

TEST_F(NotificationsTest, WhoLeavesIsCalledBackAndWhoReturnsIsNot)
{
    main.time.SetLocalOffset(TimeSpan::FromHours(2));
    PhoneRun run(main, preferences, phone);
    run.calendar.SetTimeOffset(TimeSpan::FromHours(5)); // a tester's: the phone knows nothing of it
    run.events.Listen<ScheduleNotificationsEvent>(run, [&](const ScheduleNotificationsEvent&) {
        run.events.Ask(
            ScheduleNotificationRequest{"Full", "Come", run.calendar.GetCurrentDateTimeUtc().AddSeconds(60)});
    });
    const DateTime now = main.clocks.GetLocal();
    for (int look = 0; look < 2; ++look)
    {
        run.service.OnApplication(ApplicationNotice::Pause);
        run.service.OnApplication(ApplicationNotice::Quit); // he is away already
        EXPECT_EQ(phone.due, (std::vector{now.AddSeconds(86400), now.AddSeconds(60)}));
        run.service.OnApplication(ApplicationNotice::Resume);
        EXPECT_TRUE(phone.due.empty());
    }
    run.service.OnApplication(ApplicationNotice::Pause);
    const PhoneRun next(main, preferences, phone);
    EXPECT_TRUE(phone.due.empty()) << "also by a new start";
}

TEST_F(NotificationsTest, APhoneWithoutNotificationsHoldsNobodyUp)
{
    ExpectLog("The phone shows no notifications");
    phone.isReady = false;
    PhoneRun run(main, preferences, phone);
    run.service.OnApplication(ApplicationNotice::Pause);
    EXPECT_TRUE(phone.due.empty());
    EXPECT_EQ(phone.asked, 0);
}
