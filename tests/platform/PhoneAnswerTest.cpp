#include "engine/platform/phone/PhoneAnswer.hpp"

#include <gtest/gtest.h>
#include <thread>

TEST(PhoneAnswer, ComesToTheMainThreadOnceFromWhereverItIsGiven)
{
    MainThreadDispatcher dispatcher;
    PhoneAnswer<std::string> later;
    const auto asked = AskPhone<std::string>(dispatcher, [&](PhoneAnswer<std::string> answer) { later = answer; });
    const Owner owner;
    std::thread::id heardOn;
    asked.Finally(owner, [&] { heardOn = std::this_thread::get_id(); });

    std::thread([&] {
        later("first");
        later("again");
    }).join();
    EXPECT_FALSE(asked.IsSettled());
    dispatcher.Run();
    EXPECT_EQ(asked.Result(), "first");
    EXPECT_EQ(heardOn, std::this_thread::get_id());
}
