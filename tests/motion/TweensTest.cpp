#include "engine/motion/MotionTypes.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/render/RenderTypes.hpp"
#include "engine/scene/World.hpp"
#include "engine/ui/UiTypes.hpp"
#include "tests/support/TestLog.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace
{
using testing::ElementsAre;
using testing::FloatNear;

class TweensTest : public testing::Test
{
protected:
    void Pass(double seconds)
    {
        time.Pass(seconds);
        clocks.NextFrame();
        tweens.Update();
    }
    // Writes down what it is shown.
    Motion Record(std::vector<float>& shown)
    {
        return [&shown](float part) {
            shown.push_back(part);
        };
    }

    ManualTime time;
    Clocks clocks{time, 10};
    Tweens tweens{clocks};
    Owner owner;
    std::vector<float> shown;
    std::string calls;
};

TEST_F(TweensTest, ShowsItsStartAtOnceAndEndsExactlyAtItsEnd)
{
    tweens.Play(owner, Record(shown), 1, Ease::InQuad).After(0.5).Then([this] { calls += "end "; });
    Pass(0);
    EXPECT_TRUE(shown.empty());
    Pass(0.5);
    Pass(0.5);
    EXPECT_EQ(calls, "");
    Pass(0.7);
    EXPECT_THAT(shown, ElementsAre(0, 0.25f, 1));
    EXPECT_EQ(calls, "end ");
    EXPECT_EQ(tweens.CountPlaying(), 0u);
}

TEST_F(TweensTest, RepeatsInThreeWays)
{
    struct Case
    {
        Rounds kind;
        std::vector<float> shown;
    };
    const Case cases[] = {{Rounds::Restart, {0, 0.75f, 1, 0, 0.5f, 1, 0, 0.25f, 1}},
                          {Rounds::BackAndForth, {0, 0.75f, 1, 0.5f, 0, 0.25f, 1}},
                          {Rounds::Onwards, {0, 0.75f, 1, 1.5f, 2, 2.25f, 3}}};
    for (const auto& [kind, expected] : cases)
    {
        shown.clear();
        tweens.Play(owner, Record(shown), 1, Ease::Linear).Repeat(3, kind);
        for (int i = 0; i < 6; ++i)
            Pass(i == 0 ? 0 : 0.75);
        EXPECT_EQ(shown, expected) << static_cast<int>(kind);
    }
}

TEST_F(TweensTest, PlaysASequenceAndItsCallsInOrder)
{
    float x = 0;
    const auto moveTo = [&x](float to) {
        return [&x, to, from = std::optional<float>()](float part) mutable {
            from = from.value_or(x);
            x = Mix(*from, to, part);
        };
    };
    auto tween = tweens
                     .Play(owner, Sequence()
                                      .Append(moveTo(10), 1, Ease::Linear)
                                      .Call([this] { calls += "a"; })
                                      .Pause(1)
                                      .Append(moveTo(20), 1, Ease::Linear)
                                      .Join(Record(shown), 0.5f, Ease::Linear)
                                      .Call([this] { calls += "b"; }))
                     .Repeat(Tween::Forever, Rounds::BackAndForth);
    std::vector<float> places;
    for (int i = 0; i < 7; ++i)
    {
        Pass(i == 0 ? 0 : 0.9);
        places.push_back(x);
    }
    // There at 0, 0.9, 1.8 and 2.7 s; back again from 3 s on.
    EXPECT_THAT(places, ElementsAre(0, FloatNear(9, .01f), 10, FloatNear(17, .01f), FloatNear(14, .01f), 10,
                                    FloatNear(6, .01f)));
    EXPECT_THAT(shown, ElementsAre(1, FloatNear(0.8f, .01f), 0)) << "on the way back too";
    EXPECT_EQ(calls, "ab");

    tween.FinishRound();
    Pass(2);
    EXPECT_EQ(x, 0);
    EXPECT_FALSE(tween.IsPlaying());
}

TEST_F(TweensTest, EndsInTheWayItIsAskedTo)
{
    struct Case
    {
        void (Tween::*end)();
        float x;
        const char* calls;
    };
    const Case cases[] = {
        {&Tween::Stop, 0.5f, "over "}, {&Tween::Complete, 1, "step end over "}, {&Tween::Rewind, 0, "over "}};
    for (const auto& [end, x, expected] : cases)
    {
        calls.clear();
        shown.clear();
        Tween tween =
            tweens.Play(owner, Sequence().Append(Record(shown), 1, Ease::Linear).Call([this] { calls += "step "; }))
                .Then([this] { calls += "end "; });
        tween.WhenOver().Finally(owner, [this] { calls += "over "; });
        Pass(0);
        Pass(0.5);
        (tween.*end)();
        Pass(1);
        EXPECT_EQ(shown.back(), x);
        EXPECT_EQ(calls, expected);
        EXPECT_FALSE(tween.IsPlaying());
    }
}

TEST_F(TweensTest, EndsWithItsOwnerEvenFromWithin)
{
    auto shortLived = std::make_unique<Owner>();
    bool isRejected = false;
    Tween tween = tweens.Play(
        *shortLived,
        Sequence().Call([&] { shortLived = nullptr; }).Append(Record(shown), 1).Call([this] { calls += "never"; }));
    tween.WhenOver().Catch(owner, [&](const std::exception_ptr&) { isRejected = true; });
    Pass(0);
    Pass(2);
    EXPECT_TRUE(shown.empty());
    EXPECT_EQ(calls, "");
    EXPECT_TRUE(isRejected);
}

TEST_F(TweensTest, ItsClockIsTheOneItWasGiven)
{
    std::vector<float> inGame;
    tweens.Play(owner, Record(inGame), 1, Ease::Linear);
    tweens.Play(owner, Record(shown), 1, Ease::Linear).On(Clock::Frame);
    clocks.SetTimeScale(0);
    Pass(0);
    Pass(0.5);
    EXPECT_THAT(inGame, ElementsAre(0));
    EXPECT_THAT(shown, ElementsAre(0, 0.5f));
}

TEST_F(TweensTest, OneThatFailsStopsAlone)
{
    tweens.Play(owner, [](float) { throw std::runtime_error("no"); }, 1);
    tweens.Play(owner, Record(shown), 1, Ease::Linear);
    Pass(0);
    Pass(0.5);
    EXPECT_EQ(TakeLog().size(), 1u);
    EXPECT_THAT(shown, ElementsAre(0, 0.5f));
}

TEST_F(TweensTest, ObjectsMoveFromWhereTheyAreWhenTheirTurnComes)
{
    ComponentTypes types;
    AddRenderTypes(types);
    AddUiTypes(types);
    AddMotionTypes(types);
    Scope scope;
    World world(types);
    world.AddScene("Test", scope);
    GameObject& object = world.Create("Box");
    tweens.Play(owner, Sequence()
                           .Append(MoveTo(object, {2, 0}), 1, Ease::Linear)
                           .Append(MoveBy(object, {0, 3}), 1, Ease::Linear)
                           .Join(PunchScale(object, {0.5f, 0.5f}), 1, Ease::Linear));
    object.SetLocalPosition({1, 0});
    Pass(0);
    Pass(0.5);
    EXPECT_EQ(object.GetLocalPosition(), Vector2(1.5f, 0));
    Pass(1);
    EXPECT_EQ(object.GetLocalPosition(), Vector2(2, 1.5f));
    EXPECT_NE(object.GetLocalScale(), Vector2(1));
    object.SetLocalScale(Vector2(9)); // it ends where it was all the same
    Pass(0.6);
    EXPECT_EQ(object.GetLocalPosition(), Vector2(2, 3));
    EXPECT_EQ(object.GetLocalScale(), Vector2(1));

    tweens.Play(owner, MoveTo(object, {0, 0}), 1);
    object.DestroyNow();
    Pass(0.5);
    Pass(1);
    world.Clear();
}
} // namespace
