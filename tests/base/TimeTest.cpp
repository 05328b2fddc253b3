#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Json.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "engine/base/TimeScaleService.hpp"
#include "tests/support/ByHand.hpp"

#include <gtest/gtest.h>

TEST(DateTimes, AreWrittenAndReadAsTheyAreSaved)
{
    const DateTime noon = DateTime::From(2024, 2, 29, 12, 30, 5);
    const struct
    {
        DateTime moment;
        const char* text;
    } Cases[] = {
        {DateTime(), "0001-01-01T00:00:00"},
        {noon, "2024-02-29T12:30:05Z"},
        {noon + TimeSpan{1}, "2024-02-29T12:30:05.0000001Z"},
        {noon.WithKind(DateTimeKind::Unspecified).AddSeconds(0.25), "2024-02-29T12:30:05.25"},
        {DateTime::From(9999, 12, 31, 23, 59, 59), "9999-12-31T23:59:59Z"},
    };
    for (const auto& [moment, text] : Cases)
    {
        EXPECT_EQ(moment.ToText(), text);
        const auto read = DateTime::Parse(text);
        ASSERT_TRUE(read) << text;
        EXPECT_EQ(*read, moment);
        EXPECT_EQ(read->GetKind(), moment.GetKind());
    }
    EXPECT_EQ(DateTime::Parse("2024-02-29T14:30:05+02:00"), noon);
    for (const char* text : {"", "2024-02-30T00:00:00Z", "2024-02-29", "2024-02-29T24:00:00", "2024-02-29T12:30:05Zz",
                             "2024-02-29T12:30:5Z", "2024-13-01T00:00:00Z"})
        EXPECT_FALSE(DateTime::Parse(text)) << text;
}

TEST(DateTimes, StopAtTheEndsOfTheCalendar)
{
    EXPECT_EQ(DateTime().AddSeconds(-1), DateTime());
    EXPECT_EQ(DateTime::From(9999, 1, 1) + TimeSpan::FromDays(1e12),
              DateTime::From(9999, 12, 31, 23, 59, 59) + TimeSpan{9999999});
    EXPECT_EQ(DateTime::From(2023, 14, 31), DateTime::From(2024, 3, 2));
}

namespace
{
struct Timing : testing::Test, Owner
{
    ManualTime time{DateTime::From(2024, 3, 31)};
    Clocks clocks{time, 1000};
    DelayedCalls calls{clocks};
    std::string said;

    void Pass(double seconds)
    {
        time.Pass(seconds);
        clocks.NextFrame();
        calls.Run();
    }
    std::function<void()> Say(const char* what)
    {
        return [this, what] {
            said += what;
        };
    }
};
} // namespace

TEST_F(Timing, EachClockGoesItsOwnWay)
{
    Clocks shortFrames(time, 0.25);
    clocks.SetTimeScale(0.5f);
    time.Pass(4);
    clocks.NextFrame();
    shortFrames.NextFrame();
    EXPECT_EQ(clocks.Get(Clock::Game), 2);
    EXPECT_EQ(clocks.GetDelta(Clock::Frame), 4);
    EXPECT_EQ(shortFrames.Get(Clock::Game), 0.25);
    EXPECT_EQ(shortFrames.Get(Clock::Real), 4);
    EXPECT_EQ(clocks.GetUtc().ToText(), "2024-03-31T00:00:04Z");

    time.SetLocalOffset(TimeSpan::FromHours(-5));
    EXPECT_EQ(clocks.GetLocal().ToText(), "2024-03-30T19:00:04");
    EXPECT_EQ(clocks.ToUtc(clocks.GetLocal()), clocks.GetUtc());
}

TEST_F(Timing, CallsComeInTheOrderTheyAreDueThenAsked)
{
    calls.In(*this, Clock::Game, 2, Say("c"));
    calls.In(*this, Clock::Game, 1, Say("a"));
    calls.In(*this, Clock::Game, 1, Say("b"));
    calls.In(*this, Clock::Game, 0, [this] {
        said += "0";
        calls.In(*this, Clock::Game, 0, Say("!"));
    });
    EXPECT_EQ(said, "");
    Pass(3);
    EXPECT_EQ(said, "0abc");
    Pass(0);
    EXPECT_EQ(said, "0abc!");
}

TEST_F(Timing, APausedGameHoldsBackOnlyItsOwnCalls)
{
    clocks.SetTimeScale(0);
    calls.In(*this, Clock::Game, 1, Say("game"));
    calls.In(*this, Clock::Real, 2, Say("real"));
    Pass(2);
    EXPECT_EQ(said, "real");
    clocks.SetTimeScale(1);
    Pass(1);
    EXPECT_EQ(said, "realgame");
}

TEST_F(Timing, CallsAreTakenBackReplacedAndEndWithTheirOwner)
{
    DelayedCall held = calls.In(*this, Clock::Real, 1, Say("old"));
    calls.Replace(held, *this, Clock::Real, 2, [&] { said += held.IsPending() ? "pending" : "new"; });
    DelayedCall other = calls.In(*this, Clock::Real, 1, Say("other"));
    other.Cancel();
    {
        const Owner gone;
        calls.In(gone, Clock::Real, 1, Say("gone"));
    }
    Pass(1);
    EXPECT_TRUE(held.IsPending());
    EXPECT_EQ(said, "");
    Pass(1);
    EXPECT_EQ(said, "new");

    calls.In(*this, Clock::Real, 1, Say(" later"));
    calls.In(*this, Clock::Real, 1, Say(" still"));
    held.Cancel(); // it is over, and touches no other
    other.Cancel();
    Pass(1);
    EXPECT_EQ(said, "new later still");
}

TEST_F(Timing, CoroutinesWaitForTimeAndFrames)
{
    const auto walk = [](Timing& test) -> Promise<> {
        const auto frame = test.calls.NextFrame();
        co_await frame;
        test.said += "frame ";
        const auto pause = test.calls.Wait(Clock::Game, 2);
        co_await pause;
        test.said += "pause";
    };
    const auto done = walk(*this);
    EXPECT_EQ(said, "");
    Pass(1);
    EXPECT_EQ(said, "frame ");
    Pass(1);
    EXPECT_FALSE(done.IsSettled());
    Pass(1);
    EXPECT_EQ(said, "frame pause");
}

TEST_F(Timing, TheYoungestReasonGovernsTime)
{
    ByHand<TimeScaleService> scales;
    scales.Take(clocks);
    Hold map = scales.AddTimeScaleOverride("map", 0);
    Hold popup = scales.AddTimeScaleOverride("popup", 0.5f);
    EXPECT_EQ(clocks.GetTimeScale(), 0.5f);
    map = scales.AddTimeScaleOverride("map again", 0.2f);
    EXPECT_EQ(clocks.GetTimeScale(), 0.2f);
    EXPECT_EQ(scales.GetTimeScaleReasons(), (std::vector<std::string>{"popup", "map again"}));
    popup.Release();
    EXPECT_EQ(clocks.GetTimeScale(), 0.2f);
    map.Release();
    EXPECT_EQ(clocks.GetTimeScale(), 1);
}

TEST_F(Timing, TheGameWaitsBehindOtherWindows)
{
    ByHand<TimeScaleService> scales;
    scales.Take(clocks);
    scales.OnApplication(ApplicationNotice::FocusLost);
    EXPECT_EQ(clocks.GetTimeScale(), 0);
    scales.OnApplication(ApplicationNotice::FocusGained);
    EXPECT_EQ(clocks.GetTimeScale(), 1);
}

TEST_F(Timing, TheLocalDayEndsAtLocalMidnight)
{
    ByHand<TimeProviderService> provider;
    provider.Take(clocks);
    time.SetLocalOffset(TimeSpan::FromHours(2));
    time.SetUtc(DateTime::From(2024, 3, 31, 21, 59));
    EXPECT_EQ(provider.GetLastTimeToday() - provider.GetCurrentDateTime(), TimeSpan::FromMinutes(1));
    provider.SetTimeOffset(TimeSpan::FromMinutes(1));
    EXPECT_EQ(provider.GetLastTimeToday() - provider.GetCurrentDateTime(), TimeSpan::FromDays(1));
    EXPECT_EQ(provider.GetCurrentDateTimeUtc().ToText(), "2024-03-31T22:00:00Z");
}
