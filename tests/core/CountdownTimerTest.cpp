#include "game/core/time/CountdownTimer.hpp"
#include "tests/support/ByHand.hpp"

#include <gtest/gtest.h>

namespace
{
struct Countdowns : testing::Test, Owner
{
    ManualTime time;
    Clocks clocks{time};
    DelayedCalls calls{clocks};
    ByHand<TimeProviderService> calendar;
    CountdownTimer timer{calls, calendar};

    void SetUp() override { calendar.Take(clocks); }

    void Pass(double seconds)
    {
        time.Pass(seconds);
        clocks.NextFrame();
        calls.Run();
    }
};
} // namespace

TEST_F(Countdowns, TellEachSecondOnceWhateverTheFrames)
{
    clocks.SetTimeScale(0);
    std::vector<double> told;
    int completed = 0;
    timer.Init(3.5f);
    timer.GetSeconds().Bind(*this, [&](double left) { told.push_back(left); });
    timer.countdownCompleted.Listen(*this, [&] { ++completed; });
    for (int frame = 0; frame < 80; ++frame)
        Pass(0.047);
    EXPECT_EQ(told, (std::vector<double>{3.5, 2.5, 1.5, 0.5, 0}));
    EXPECT_EQ(completed, 1);
    EXPECT_FALSE(timer.IsRunning());
}

TEST_F(Countdowns, KnowWhatPassedInTheBackgroundAndMayBeginAnewAtItsEnd)
{
    int completed = 0;
    timer.countdownCompleted.Listen(*this, [&] {
        if (++completed == 1)
            timer.Init(20.0f);
    });
    timer.Init(10.0f);
    Pass(30);
    EXPECT_EQ(completed, 1);
    Pass(7.5);
    EXPECT_EQ(timer.GetSeconds().GetValue(), 12.5);

    timer.Complete(CountdownTimer::Callbacks::None);
    timer.Complete(CountdownTimer::Callbacks::Called);
    EXPECT_EQ(completed, 1);
    timer.Init(clocks.GetUtc());
    EXPECT_EQ(completed, 2);
    EXPECT_EQ(timer.GetSeconds().GetValue(), 0);
}
