#include "game/levels/spawners/GroupSpawner.hpp"
#include "game/levels/spawners/NonPlayerEntitySpawner.hpp"

#include "tests/support/SmallLevel.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

#include <fstream>

// The second wave waits for the first. Nobody of the first finds room, and the den can be beaten all the same.
TEST(GroupSpawner, CanAlwaysBeCleared)
{
    ExpectLog("There is no room for a Wolf");
    const TemporaryFolder folder;
    std::ofstream(folder / "waves.json") << R"({ "children": [
        { "name": "First", "at": [6, 0], "components": { "GroupSpawner": { "radius": 1, "maxPopulation": 2, "items": [ { "id": "Wolf", "maxPopulation": 2 } ] } } },
        { "name": "Second", "at": [-6, 0], "components": { "GroupSpawner": { "radius": 2, "maxPopulation": 3, "previousGroupSpawners": ["../First"],
            "items": [ { "id": "Wolf", "maxPopulation": 1, "minLevel": 2, "maxLevel": 4 }, { "id": "Bear", "maxPopulation": 2 } ] } } } ] })";
    SmallLevel level;
    level.Get<Templates>().AddFolder(folder.GetPath());
    level.AddWall({6, 0}, {4, 4});
    level.NextFrame();
    GameObject& waves = level.Get<Templates>().Create("waves");
    auto& second = waves.FindChild("Second")->Get<GroupSpawner>();
    int cleared = 0;
    second.allEntityRemoved.Listen(level, [&](GroupSpawner&) { ++cleared; });
    level.Wait(0.1f);
    EXPECT_TRUE(waves.FindChild("First")->Get<GroupSpawner>().IsCleared());

    const auto group = second.GetObject().FindAllInChildren<NonPlayerEntity>();
    ASSERT_EQ(group.size(), 3u);
    for (NonPlayerEntity* creature : group)
    {
        EXPECT_EQ(cleared, 0);
        const bool isWolf = creature->GetId() == NonPlayerEntityId::Wolf;
        EXPECT_TRUE(isWolf ? creature->GetLevel() >= 2 && creature->GetLevel() <= 4 : creature->GetLevel() == 0);
        creature->Kill(nullptr);
    }
    EXPECT_EQ(cleared, 1);
}

TEST(NonPlayerEntitySpawner, FindsTheLastGap)
{
    SmallLevel level;
    for (const Vector2 side : {Vector2(1, 0), Vector2(-1, 0), Vector2(0, 1), Vector2(0, -1)})
        level.AddWall(Vector2(9, 2) + side * 2.65f, {4, 4}); // leaves a shaft of 1.3 metres
    level.NextFrame();
    Random random(1);
    const auto place = FindSpawnPoint(level.Get<Physics>(), random, {9, 2}, 4);
    ASSERT_TRUE(place);
    EXPECT_LT(glm::distance(*place, {9, 2}), 0.3f);
}

TEST(NonPlayerEntitySpawner, TakesItsShareOfTheLevels)
{
    const TemporaryFolder folder;
    std::ofstream(folder / "way.json") << R"({ "children": [
        { "name": "Begin", "at": [-8, 0], "components": { "NonPlayerEntitySpawner": { "spawner": "Mountains_Pumas", "radius": 3, "levels": [0, 0.2] } } },
        { "name": "End", "at": [8, 0], "components": { "NonPlayerEntitySpawner": { "spawner": "Mountains_Pumas", "radius": 3, "levels": [0.8, 1] } } } ] })";
    SmallLevel level;
    level.Get<Templates>().AddFolder(folder.GetPath());
    GameObject& way = level.Get<Templates>().Create("way");
    level.Wait(0.1f);
    for (const bool isEnd : {false, true})
    {
        const auto foes = way.FindChild(isEnd ? "End" : "Begin")->FindAllInChildren<NonPlayerEntity>();
        EXPECT_EQ(foes.size(), 2u);
        for (const NonPlayerEntity* foe : foes)
            EXPECT_TRUE(isEnd ? foe->GetLevel() >= 3 : foe->GetLevel() <= 1) << foe->GetLevel();
    }
}
