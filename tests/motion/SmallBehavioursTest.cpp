#include "engine/base/Clocks.hpp"
#include "engine/motion/AutoRotate.hpp"
#include "engine/motion/FollowPosition.hpp"
#include "engine/motion/LimitedLifetime.hpp"
#include "engine/scene/World.hpp"

#include <gtest/gtest.h>

namespace
{
struct SmallBehavioursTest : testing::Test
{
    SmallBehavioursTest()
    {
        types.List<AutoRotate>();
        types.List<FollowPosition>();
        types.List<LimitedLifetime>();
        scope.BindExisting(clocks);
        world.AddScene("Test", scope);
    }
    ~SmallBehavioursTest() override { world.Clear(); }

    void Pass(double seconds)
    {
        time.Pass(seconds);
        clocks.NextFrame();
        world.StartNew();
        world.Update();
        world.LateUpdate();
    }

    ManualTime time;
    Clocks clocks{time, 100};
    ComponentTypes types;
    Scope scope;
    World world{types};
};
} // namespace

TEST_F(SmallBehavioursTest, ALifeEndsOnceForEachTimeItBegins)
{
    auto& life = world.Create("Smoke").Add<LimitedLifetime>();
    int ends = 0;
    life.lifetimeEnded.Listen(life, [&] { ++ends; });
    Pass(9.5);
    EXPECT_EQ(ends, 0);
    Pass(1);
    Pass(20);
    EXPECT_EQ(ends, 1);
    life.SetEnabled(true);
    Pass(9.5);
    EXPECT_EQ(ends, 1);
    Pass(1);
    EXPECT_EQ(ends, 2);
}

TEST_F(SmallBehavioursTest, AFollowerIsWhereItsTargetCameToInThisFrame)
{
    GameObject& mill = world.Create("Mill");
    GameObject& sail = world.Create("Sail", &mill);
    sail.SetLocalPosition({1, 0});
    auto& turning = mill.Add<AutoRotate>();
    GameObject& bird = world.Create("Bird");
    auto& follower = bird.Add<FollowPosition>();
    follower.SetTarget(&sail);

    Pass(1);
    EXPECT_NEAR(bird.GetPosition().y, 1, 1e-5f);
    clocks.SetTimeScale(0);
    Pass(1);
    EXPECT_NEAR(bird.GetPosition().y, 1, 1e-5f);
    turning.isRealTime = true;
    Pass(1);
    EXPECT_NEAR(bird.GetPosition().x, -1, 1e-5f);
    sail.DestroyNow();
    Pass(1);
    EXPECT_NEAR(bird.GetPosition().x, -1, 1e-5f);
}
