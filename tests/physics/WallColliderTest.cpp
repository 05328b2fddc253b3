#include "engine/physics/WallCollider.hpp"

#include "engine/render/Floor.hpp"
#include "engine/render/GroundShape.hpp"
#include "engine/render/Wall.hpp"
#include "tests/support/SmallLevel.hpp"

#include <gtest/gtest.h>

TEST(WallColliderTest, StopsBelowATerraceAndAtItsBackButNotOnItNorInAGap)
{
    SmallLevel level;
    const auto addWall = [&](const char* name, auto&& describe) -> const Collider& {
        GameObject& object = level.world->Create(name);
        object.SetActive(false); // it takes its shape when it wakes
        auto& wall = object.Add<Wall>();
        wall.pieces = {{{"ledge-a"}}};
        describe(object, wall);
        auto& collider = object.Add<WallCollider>();
        object.SetActive(true);
        return collider;
    };
    const Collider& terrace = addWall("Terrace", [](GameObject& object, Wall&) {
        object.Add<GroundShape>().points = {{-10, 0}, {0, 0}, {10, 0}, {10, 5}, {10, 10}, {0, 10}, {-10, 10}, {-10, 5}};
    });
    const Collider& ledge = addWall("Ledge", [](GameObject&, Wall& wall) {
        wall.points = {{0, -20}, {12, -20}};
        wall.places = {{6, {}}};
    });
    level.NextFrame();
    for (const auto& [wall, point, isStopped] :
         std::initializer_list<std::tuple<const Collider*, Vector2, bool>>{{&terrace, {0, -2}, true},
                                                                           {&terrace, {0, -3.6f}, false},
                                                                           {&terrace, {0, 1}, false},
                                                                           {&terrace, {0, 10}, true},
                                                                           {&ledge, {2, -19}, true},
                                                                           {&ledge, {6, -19}, false},
                                                                           {&ledge, {10, -19}, true}})
        EXPECT_EQ(wall->Contains(point), isStopped) << point.x << ", " << point.y;
}

TEST(WallColliderTest, RunsAroundFloorsButNotBetweenThem)
{
    SmallLevel level;
    GameObject& land = level.world->Create("Land");
    land.SetActive(false); // each floor looks for the others when it wakes
    const auto addFloor = [&](std::vector<Vector2> points, float width) {
        GameObject& object = level.world->Create("Floor", &land);
        auto& shape = object.Add<GroundShape>();
        shape.points = std::move(points);
        shape.width = width;
        object.Add<Floor>();
        object.Add<Wall>().pieces = {{{"ledge-a"}}};
        object.Add<WallCollider>();
    };
    addFloor({{-8, -4}, {0, -4}, {8, -4}, {8, 0}, {8, 4}, {0, 4}, {-8, 4}, {-8, 0}}, 0);
    addFloor({{4, 0}, {12, 0}, {20, 0}}, 3);
    land.SetActive(true);
    level.NextFrame();
    const auto isStopped = [&](Vector2 point) {
        bool isIn = false;
        level.world->ForEach<WallCollider>([&](const WallCollider& wall) { isIn |= wall.Contains(point); });
        return isIn;
    };
    EXPECT_FALSE(isStopped({8.2f, 0})) << "a way leaves here";
    EXPECT_FALSE(isStopped({6, 1.6f})) << "the side of the way lies within the place";
    EXPECT_TRUE(isStopped({0, 4.3f}));
    EXPECT_TRUE(isStopped({14, 1.6f}));
    EXPECT_TRUE(isStopped({20, 0}));
}
