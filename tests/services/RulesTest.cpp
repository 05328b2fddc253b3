#include "engine/base/Json.hpp"
#include "engine/platform/Preferences.hpp"
#include "game/reserve/EventBus.hpp"
#include "game/services/rules/Rule.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/MainThread.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

namespace
{
struct RulesTest : testing::Test
{
    RulesTest()
    {
        calendar.Take(main.clocks);
        AddRules(classes);
    }
    EventDatabase Open() { return {"herd", preferences, calendar}; }
    std::unique_ptr<Condition> Read(const std::string& json)
    {
        std::unique_ptr<Condition> condition;
        Problems problems;
        EXPECT_TRUE(FromJson(json, condition, problems, FieldContext(classes))) << problems.ToText();
        return condition;
    }

    MainThread main;
    TemporaryFolder folder;
    Preferences preferences{folder / "preferences.json"};
    ByHand<TimeProviderService> calendar;
    ClassRegistry classes;
};

struct AnimalCalled
{
};
struct CowCalled : AnimalCalled
{
    using Bubbles = EventTypes<AnimalCalled>;
    int loudness = 0;
};

struct Dog : Owner
{
    void OnAnimal(const AnimalCalled&) { heard += "animal "; }
    void OnMolly(const CowCalled&) { heard += "Molly "; }
    void OnCow(const CowCalled& cow)
    {
        heard += "cow" + std::to_string(cow.loudness) + " ";
        if (cow.loudness == 1)
            bus->Send(CowCalled{{}, 2}); // an echo
    }
    EventBus* bus = nullptr;
    std::string heard;
};
} // namespace

TEST_F(RulesTest, TheDatabaseRemembersOverARestart)
{
    {
        EventDatabase history = Open();
        EXPECT_THROW(history.Register(" "), std::invalid_argument);
        const EventMetaData& calf = history.GetMetaData("calf");
        for (const char* const event : {"cow", "calf", "cow", "bull"})
            history.Register(event);
        EXPECT_EQ(calf.registerCount, 1) << "what was handed out is always up to date";
        history.ResetMetaData("bull");
        history.Save();
        history.Register("never saved");
    }
    main.time.Pass(60);
    EventDatabase history = Open();
    EXPECT_EQ(history.GetAllRegisteredEvents(), (std::vector<std::string>{"calf", "cow"}));
    EXPECT_EQ(history.GetMetaData("cow").registerCount, 2);
    EXPECT_EQ(history.GetNow() - *history.GetMetaData("cow").lastRegister, TimeSpan::FromSeconds(60));

    history.ResetAllMetaData();
    EXPECT_FALSE(preferences.Has("EVENT_DATABASE_herd"));
    history.Save();
    EXPECT_EQ(preferences.GetText("EVENT_DATABASE_herd"), R"({"m_serializedMetaData":[]})");
}

TEST_F(RulesTest, ADamagedDatabaseBeginsAnewAndIsKept)
{
    ExpectLog("EVENT_DATABASE_herd");
    preferences.SetText("EVENT_DATABASE_herd", "{\"m_seri");
    EXPECT_TRUE(Open().GetAllRegisteredEvents().empty());
    EXPECT_EQ(preferences.GetText("EVENT_DATABASE_herd.damaged"), "{\"m_seri");
}

TEST_F(RulesTest, ConditionsAskWhatHasHappened)
{
    EventDatabase history = Open();
    for (int i = 0; i < 3; ++i)
        history.Register("cow");
    main.time.Pass(13 * 86400);
    const std::string yes = R"({"type": "Simple", "isSatisfied": true})", no = R"({"type": "Simple"})";
    const auto counts = [](const std::string& method, int target) {
        return R"({"type": "EventRegisterCount", "eventName": "cow", "compareMethod": ")" + method +
               R"(", "targetValue": )" + std::to_string(target) + "}";
    };
    const auto lasts = [](const std::string& event, const std::string& unit, int target) {
        return R"({"type": "EventLastRegister", "eventName": ")" + event + R"(", "timeUnit": ")" + unit +
               R"(", "targetValue": )" + std::to_string(target) + "}";
    };
    const auto all = [](const std::string& when, const std::string& parts) {
        return R"({"type": "AllOrAny", "satisfiedWhen": ")" + when + R"(", "conditions": [)" + parts + "]}";
    };
    const std::pair<std::string, bool> cases[] = {
        {yes, true},
        {no, false},
        {counts("EQUAL_TO", 3), true},
        {counts("NOT_EQUAL_TO", 3), false},
        {counts("GREATER_THAN", 3), false},
        {counts("GREATER_THAN_OR_EQUAL_TO", 3), true},
        {counts("LESS_THAN", 4), true},
        {counts("LESS_THAN_OR_EQUAL_TO", 2), false},
        {lasts("cow", "WEEKS", 1), true},
        {lasts("cow", "HOURS", 13 * 24), true},
        {lasts("calf", "SECONDS", 0), false}, // it never happened
        {R"({"type": "TimeSinceInstall", "compareMethod": "GREATER_THAN_OR_EQUAL_TO"})", false},
        {all("ANY", ""), true},
        {all("ALL", ""), true},
        {all("ANY", no + "," + yes), true},
        {all("ALL", no + "," + yes), false},
        {all("ANY", no + "," + no), false}};
    for (const auto& [json, isSatisfied] : cases)
        EXPECT_EQ(Read(json)->IsSatisfied(history), isSatisfied) << json;
}

TEST_F(RulesTest, TheBusDeliversInTurnBubblesAndCounts)
{
    EventDatabase history = Open();
    EventBus bus(&history);
    Dog dog;
    dog.bus = &bus;
    for (int twice = 0; twice < 2; ++twice)
        bus.AddListener<&Dog::OnCow>(&dog);
    bus.AddListener<&Dog::OnAnimal>(&dog);
    bus.AddListenerToName<&Dog::OnMolly>(&dog, "Molly");
    bus.Send(CowCalled{{}, 1});
    EXPECT_EQ(std::exchange(dog.heard, ""), "cow1 animal cow2 animal ") << "the echo waits until all have heard";
    bus.SendWithName(CowCalled{{}, 3}, "Molly");
    bus.SendWithName(CowCalled{{}, 4}, "Rose");
    bus.SendWithName(CowCalled{{}, 5}, " ");
    EXPECT_EQ(std::exchange(dog.heard, ""), "cow3 Molly animal cow4 animal ");
    EXPECT_EQ(bus.GetMetaData<CowCalled>().registerCount, 2);
    EXPECT_EQ(bus.GetMetaData<CowCalled>("Molly").registerCount, 1);
    bus.RemoveListener<&Dog::OnCow>(&dog);
    bus.Send(CowCalled());
    EXPECT_EQ(dog.heard, "animal ");
}

TEST_F(RulesTest, ARuleRunsItsActionsInTurnAndOnceAtATime)
{
    EventDatabase history = Open();
    Rule rule(history);
    std::string done;
    const Promise<> gate;
    const CallAction open("open", [&] { return done += "open ", gate; });
    const CallAction ride("ride", [&] { return done += "ride ", Promise<>::Resolved(); });
    const CallAction fall("fall", [&] { return Promise<>::Rejected("fell"); });
    SimpleCondition weather;
    rule.Set(&weather, {&open, nullptr, &ride});
    EXPECT_FALSE(rule.TryTrigger().Result());
    weather.isSatisfied = true;
    const Promise<bool> first = rule.TryTrigger();
    EXPECT_FALSE(rule.TryTrigger().Result()) << "the first one still waits";
    EXPECT_EQ(done, "open ");
    gate.Resolve();
    EXPECT_TRUE(first.Result());
    EXPECT_EQ(done, "open ride ");

    rule.Set(&weather, {&fall, &ride});
    EXPECT_TRUE(rule.TryTrigger().IgnoreErrors().IsRejected());
    EXPECT_EQ(done, "open ride ");
    EXPECT_EQ(rule.GetTimesTriggered(), 1);
    EXPECT_TRUE(rule.CanBeTriggered()) << "who fell may ride again";
}
