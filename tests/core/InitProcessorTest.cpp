#include "game/core/start/InitProcessor.hpp"

#include "game/contracts/IInternetReachabilityService.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

namespace
{
// The player presses the button at once.
struct PatientPlayer : IInternetReachabilityService
{
    int retries = 0;
    void ShowConnectionLostPopup(std::function<void()> popupHidden, StartTrouble, const std::string&) override
    {
        ++retries;
        popupHidden();
    }
};
} // namespace

TEST(InitProcessors, GetThereThoughStepsFailOrNeverAnswer)
{
    ExpectLog("The start's step");
    ManualTime time;
    Clocks clocks(time);
    DelayedCalls calls(clocks);
    PatientPlayer player;
    std::string said;
    int logins = 0;
    const auto say = [&](const char* what, Promise<> answer) {
        return [&said, what, answer] {
            said += what;
            return answer;
        };
    };
    const Promise<> late;
    ByHand<InitProcessor> start(std::vector<StartUpStep>{
        {"consent", StepWeight::Behind, 5, say("consent ", Promise<>())},
        {"login", StepWeight::Needed, 5,
         [&]() -> Promise<> {
             said += "login ";
             if (++logins == 1)
                 throw std::runtime_error("no server");
             return logins == 2 ? Promise<>::Rejected("turned away") : Promise<>::Resolved();
         }},
        {"notifications", StepWeight::Behind, 5, say("notifications ", Promise<>::Resolved())},
        {"analytics", StepWeight::Optional, 5, say("analytics ", Promise<>::Rejected("off"))},
        {"game", StepWeight::Needed, 20, say("game ", late)},
    });
    start.Take(calls, player);
    start.Begin();
    EXPECT_EQ(said, "");
    for (int frame = 0; frame < 100; ++frame)
    {
        time.Pass(0.1);
        clocks.NextFrame();
        calls.Run();
    }
    EXPECT_EQ(said, "consent login login login analytics game notifications ");
    EXPECT_EQ(player.retries, 2);
    EXPECT_FALSE(start.GetFinished().IsSettled());
    late.Resolve();
    EXPECT_TRUE(start.GetFinished().IsResolved());
}
