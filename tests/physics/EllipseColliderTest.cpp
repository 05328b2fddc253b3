#include "engine/physics/EllipseCollider.hpp"

#include "engine/render/EllipseLine.hpp"
#include "engine/render/Line.hpp"
#include "tests/support/SmallLevel.hpp"

#include <gtest/gtest.h>

TEST(EllipseColliderTest, IsTheLineOrAllWithinAndFollowsIt)
{
    SmallLevel level;
    GameObject& object = level.world->Create("Loop");
    object.SetPosition({10, 5});
    object.Add<Line>().width = 1;
    auto& ellipse = object.Add<EllipseLine>();
    ellipse.SetRadius({4, 2});
    auto& loop = object.Add<EllipseCollider>();
    level.NextFrame();
    for (const auto& [point, isTouched] : std::initializer_list<std::pair<Vector2, bool>>{
             {{14.4f, 5}, true}, {{13.6f, 5}, true}, {{10, 7.4f}, true}, {{10, 5}, false}, {{14.6f, 5}, false}})
        EXPECT_EQ(loop.Contains(point), isTouched) << point.x << ", " << point.y;

    ellipse.SetRadius({8, 2});
    level.NextFrame();
    EXPECT_TRUE(loop.Contains({18, 5}));
    EXPECT_FALSE(loop.Contains({14, 5}));
    loop.SetFilled(true);
    level.NextFrame();
    EXPECT_TRUE(loop.Contains({10, 5}));
    EXPECT_TRUE(loop.Contains({18.4f, 5}));
    EXPECT_FALSE(loop.Contains({18.6f, 5}));
}
