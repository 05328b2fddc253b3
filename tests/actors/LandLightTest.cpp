#include "game/actors/LandLight.hpp"

#include <gtest/gtest.h>

// A lake along x = 0 … 100 with a hut on its shore.
TEST(LandLightTest, APartsOwnLightComesAsOneRidesThere)
{
    LandLight land;
    LitPart& lake = land.parts.emplace_back();
    lake.sun = {1, 1, 0};
    lake.points = {{0, 0}, {100, 0}};
    lake.reach = 10;
    lake.passage = 20;
    LitPart& hut = land.parts.emplace_back();
    hut.sun = {0, 0, 0};
    hut.points = {{50, 0}};
    hut.reach = hut.passage = 1;

    const struct
    {
        const char* where;
        Vector2 at;
        float red, blue;
    } cases[] = {{"on the lake", {20, 9}, 1, 0},
                 {"halfway to it", {20, -20}, 1, 0.5f},
                 {"halfway, beyond its end", {120, 0}, 1, 0.5f},
                 {"far away", {20, 31}, 1, 1},
                 {"in the hut, which lies on it", {50, 0.5f}, 0, 0}};
    for (const auto& [where, at, red, blue] : cases)
    {
        EXPECT_NEAR(land.GetDaylight(at).sun.r, red, 0.001f) << where;
        EXPECT_NEAR(land.GetDaylight(at).sun.b, blue, 0.001f) << where;
    }
    EXPECT_EQ(land.GetDaylight({20, 31}), static_cast<const Daylight&>(land));
}
