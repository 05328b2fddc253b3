#include "engine/base/SlicedWork.hpp"
#include "engine/base/Worker.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

#include <atomic>

TEST(MainThreadDispatcher, RunsWhatOtherThreadsAskForInOrder)
{
    MainThreadDispatcher dispatcher;
    const Owner owner;
    std::string said;
    Promise<> failed;
    std::thread([&] {
        failed = dispatcher.DispatchAsync([&] {
            said += "async ";
            return Promise<>::Rejected("the bridge is out");
        });
        dispatcher.Dispatch([&] {
            said += "first ";
            dispatcher.Dispatch([&] { said += "inner "; });
        });
        dispatcher.Dispatch([&] { said += "second "; });
    }).join();
    EXPECT_EQ(said, "");
    dispatcher.Run();
    EXPECT_EQ(said, "first second inner async ");
    EXPECT_EQ(ErrorText(failed.GetError()), "the bridge is out");

    said.clear();
    dispatcher.Dispatch([] { throw std::runtime_error("no"); });
    dispatcher.Dispatch([&] { said += "later"; });
    dispatcher.Run();
    EXPECT_EQ(TakeLog().size(), 1u);
    EXPECT_EQ(said, "");
    dispatcher.Run();
    EXPECT_EQ(said, "later");
}

TEST(Workers, AnswerOnTheMainThreadInTheOrderOfAsking)
{
    MainThreadDispatcher dispatcher;
    Worker worker(dispatcher);
    const Owner owner;
    std::vector<int> answers;
    std::atomic<int> started = 0;
    std::vector<Promise<int>> all;
    for (int i = 0; i < 4; ++i)
    {
        // The first to be asked is the last to finish.
        all.push_back(worker.Run(owner, [i, &started] {
            ++started;
            while (i == 0 && started < 4)
                std::this_thread::yield();
            return i;
        }));
        all.back().Then(owner, [&](int answer) { answers.push_back(answer); }).IgnoreErrors();
    }
    const auto failed = worker.Run(owner, []() -> std::unique_ptr<int> { throw std::runtime_error("no such file"); });
    worker.WaitForAll();
    EXPECT_TRUE(answers.empty());
    EXPECT_EQ(worker.CountUnfinished(), 5u);
    dispatcher.Run();
    EXPECT_EQ(answers, (std::vector{0, 1, 2, 3}));
    EXPECT_EQ(ErrorText(failed.GetError()), "no such file");
    EXPECT_EQ(worker.CountUnfinished(), 0u);
}

TEST(Workers, FinishWhatWasAskedForEvenIfNobodyWaits)
{
    MainThreadDispatcher dispatcher;
    std::atomic<int> saved = 0;
    Promise<> answer;
    {
        Worker worker(dispatcher, 1);
        const Owner owner;
        for (int i = 0; i < 50; ++i)
            answer = worker.Run(owner, [&] { ++saved; });
    }
    EXPECT_EQ(saved, 50);
    EXPECT_TRUE(answer.IsRejected());
    dispatcher.Run(); // what the worker asked of it is void
}

TEST(SlicedWorkTest, GoesOnWhereItWasAndLetsGoOfEverythingWhenGivenUp)
{
    const auto held = std::make_shared<int>();
    int done = 0;
    const auto work = [&done, held] {
        const std::shared_ptr<int> inside = held;
        for (int i = 0; i < 3; ++i)
        {
            ++done;
            const HeldBreath undivided;
            Breathe(1'000'000);
            ++done;
        }
    };
    EXPECT_TRUE(SlicedWork(work).GoOn());
    EXPECT_EQ(done, 6);

    done = 0;
    const auto divided = [&done, held] {
        const std::shared_ptr<int> inside = held;
        for (; done < 3; ++done)
            Breathe(1'000'000);
        throw std::runtime_error("the gate is stuck");
    };
    {
        SlicedWork whole(divided), givenUp(divided);
        EXPECT_FALSE(whole.GoOn());
        EXPECT_FALSE(givenUp.GoOn()) << "two may be under way";
        EXPECT_FALSE(whole.GoOn());
        EXPECT_FALSE(whole.GoOn());
        EXPECT_THROW(whole.GoOn(), std::runtime_error);
        EXPECT_TRUE(whole.GoOn());
    }
    Breathe(1'000'000); // outside of such work it does nothing
    EXPECT_EQ(held.use_count(), 3) << "only the two lambdas hold it";
}
