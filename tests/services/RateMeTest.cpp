#include "game/services/rateme/RateMe.hpp"
#include "engine/base/Json.hpp"
#include "engine/platform/DataFolder.hpp"
#include "engine/platform/Files.hpp"
#include "engine/platform/Http.hpp"
#include "engine/platform/Preferences.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/Popups.hpp"
#include "game/services/ServicesBinding.hpp"
#include "game/services/analytics/AnalyticsModule.hpp"
#include "game/services/rateme/FeedbackSender.hpp"
#include "game/services/rateme/RateMeTracker.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/MainThread.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

namespace
{
struct Attentive : IPlayerAttention
{
    Promise<> GetTurn(Attention, float) override { return Promise<>::Resolved(); }
    Hold Keep(Attention) override { return {}; }
    bool IsKeptFrom(Attention) const override { return false; }
};

struct Store : IReviewPrompt
{
    void Show(PhoneAnswer<bool> newAnswer) override
    {
        ++asked;
        if (reply)
            newAnswer(*reply);
        answer = std::move(newAnswer);
    }
    std::optional<bool> reply = true;
    PhoneAnswer<bool> answer;
    int asked = 0;
};

// A player who has an answer to each question.
struct RateMeTest : testing::Test, Owner
{
    RateMeTest()
    {
        AddServiceSettings(classes);
        calendar.Take(main.clocks);
        databases.Take(preferences, calendar);
        tracker.Take(events, trackers);
        http.Take(main.worker);
        feedback.Take(http, statistics, data, calendar, main.worker);
        events.TakeFor<RequestPopupEvent>(*this, [this](const RequestPopupEvent& request) {
            const auto& payload = std::any_cast<const RateMePopupPayload&>(request.payload);
            payload.reply->answer = replies.at(asked++).answer;
            payload.reply->letter = replies.at(asked - 1).letter;
            request.hidden.Resolve();
        });
        events.Listen<TrackedEvent>(*this, [this](const TrackedEvent& event) {
            for (const auto& [key, value] : event.eventData)
                if (key != "name")
                    told += ToText(value) + " ";
        });
        Start();
        PlayOn(10);
    }

    void Start()
    {
        rateMe.emplace();
        rateMe->Take(databases, assets, tracker, feedback, store, main.dispatcher, attention, main.calls, events);
        rateMe->Initialize();
    }
    void PlayOn(double days)
    {
        main.time.Pass(days * 86400);
        for (int i = 0; i < 4; ++i)
            rateMe->TriggerEvent("LEVEL_UP");
    }
    // What he is asked from now on, as long as the game asks.
    int CountQuestions(std::vector<RateMeReply> newReplies)
    {
        replies = std::move(newReplies);
        asked = 0;
        for (int time = 0; time < 6; ++time)
        {
            if (rateMe->CanBeShown())
                main.Await(rateMe->TryShowPopup());
            PlayOn(30);
        }
        main.worker.WaitForAll();
        return asked;
    }

    MainThread main;
    TemporaryFolder folder;
    Preferences preferences{folder / "preferences.json"};
    DataFolder data{folder / "data"};
    ClassRegistry classes;
    SettingsAssets assets{SOURCE_FOLDER "/content/settings", FieldContext(classes)};
    ByHand<TimeProviderService> calendar;
    ByHand<EventDatabases> databases;
    EventManager events;
    TrackerList trackers;
    ByHand<RateMeTracker> tracker;
    ByHand<Http> http;
    AnalyticsModule statistics;
    ByHand<FeedbackSender> feedback;
    Store store;
    Attentive attention;
    std::optional<ByHand<RateMe>> rateMe;

    std::vector<RateMeReply> replies;
    int asked = 0;
    std::string told;
};
} // namespace

TEST_F(RateMeTest, LaterIsAskedAgainUntilTheConditionsRunOut)
{
    const RateMeReply later{RateMeAnswer::Later, ""};
    EXPECT_EQ(CountQuestions({later, later, later, later, later, later}), 3);
    EXPECT_TRUE(told.starts_with("1 1 later ")) << told;
    EXPECT_EQ(store.asked, 0);
    rateMe->ResetAllConditions();
    EXPECT_FALSE(rateMe->CanBeShown()) << "it is his first day again";
    PlayOn(2);
    EXPECT_TRUE(rateMe->CanBeShown());
}

TEST_F(RateMeTest, EveryOtherAnswerIsTheLast)
{
    EXPECT_EQ(CountQuestions({{RateMeAnswer::Never, ""}}), 1);
    rateMe->ResetAllConditions();
    PlayOn(2);
    told.clear();
    EXPECT_EQ(CountQuestions({{RateMeAnswer::Rate, ""}}), 1);
    EXPECT_EQ(store.asked, 1);
    EXPECT_EQ(told, "1 1 rate 3 ");
    rateMe->ResetAllConditions();
    PlayOn(2);
    told.clear();
    EXPECT_EQ(CountQuestions({{RateMeAnswer::No, ""}, {RateMeAnswer::Send, "More \"cows\"\n<please> \\o/"}}), 2);
    EXPECT_EQ(told, "1 1 no 2 2 send ");
    EXPECT_NE(Files::Read(data / "feedback.txt").content.find("More \"cows\"\n<please> \\o/\n"), std::string::npos);
}

TEST_F(RateMeTest, AStoreThatDoesNotShowItsPageIsAskedAgain)
{
    ExpectLog("The store has not said");
    store.reply = false;
    EXPECT_EQ(CountQuestions(std::vector<RateMeReply>(6, {RateMeAnswer::Rate, ""})), 6);
    store.reply.reset(); // from now on it says nothing
    const int before = store.asked;
    replies.assign(2, {RateMeAnswer::Rate, ""});
    asked = 0;
    const Promise<> waiting = rateMe->TryShowPopup();
    EXPECT_FALSE(rateMe->CanBeShown()) << "one question at a time";
    main.Await(waiting);
    EXPECT_TRUE(rateMe->CanBeShown()) << "it does not hold up the next one for ever";
    store.answer(true);
    main.dispatcher.Run();
    EXPECT_FALSE(rateMe->CanBeShown()) << "a late answer counts";
    EXPECT_EQ(store.asked, before + 1);
}

TEST(Feedback, WhatAPlayerWritesStaysText)
{
    const std::string body = FeedbackSender::MakeBody({RateMeAnswer::Later, "A \"cow\" \\ 5 > 4\nis <b>"},
                                                      {{"uuid", "x\"y"}, {"session", 3}});
    EXPECT_EQ(body, R"({"text":">A \"cow\" \\ 5 &gt; 4\n&gt;is &lt;b&gt;\n\nEXTRA DATA\n)"
                    R"(*Button pressed*: REMIND_ME_LATER\n*uuid*: x\"y\n*adjust_adid_act*: \n*device_type*: \n)"
                    R"(*app_version*: \n*session*: 3\n*time_spent_in_game*: \n"})");
}
