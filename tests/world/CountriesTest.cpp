#include "engine/paths/PathFinder.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/actors/PhysicsLayers.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/levels/TrailhandSpawnLocation.hpp"
#include "game/levels/spawners/NonPlayerEntitySpawner.hpp"
#include "game/world/delivery/DeliverArea.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

// The countries are drawn by hand, and one tree too many closes a way.
TEST(Countries, WaysLeadFromTheArrivalToAllHerdsAndYardsExceptBehindGates)
{
    for (const char* const country : {"PrairiesLevel", "MountainsLevel", "DesertLevel", "JungleLevel"})
    {
        SCOPED_TRACE(country);
        PlayedGame game(country);
        ASSERT_EQ(game.Get<GameplayManagementService>().GetCurrentGameLevel()->GetLevelName(), country);
        game.RepairBridges();
        const PathGrid& grid = game.Get<PathFinder>().GetGrid();
        const Vector2 arrival = game.GetHero()->GetPosition();
        // By the joystick he squeezes through where nobody finds a way.
        PathGrid gaps(game.Get<GameplayManagementService>().GetCurrentGameLevel()->GetLevelBounds(), 0.1f);
        gaps.BlockScenery(game.GetWorld(), MaskOf(PhysicsLayers::Obstacles, PhysicsLayers::Water), 0.35f);

        int herds = 0;
        std::vector<Vector2> homes;
        game.GetWorld().ForEach<NonPlayerEntitySpawner>([&](const NonPlayerEntitySpawner& spawner) {
            const std::string& id = spawner.GetEntitySpawnerSettingsId();
            const bool isBehindGate = id.ends_with("HiddenField") || id.ends_with("Den");
            const Vector2 place = spawner.GetObject().GetPosition();
            EXPECT_TRUE(grid.IsFree(place)) << id << " lies in the scenery, at " << place.x << ", " << place.y;
            EXPECT_EQ(grid.AreConnected(arrival, place), !isBehindGate) << id << " at " << place.x << ", " << place.y;
            EXPECT_FALSE(isBehindGate && gaps.AreConnected(arrival, place)) << "a gap leads to " << id;
            homes.push_back(place);
            ++herds;
        });
        EXPECT_GT(herds, 20);
        game.GetWorld().ForEach<NonPlayerEntity>([&](const NonPlayerEntity& creature) {
            const Vector2 place = creature.GetPosition();
            const auto isNearer = [&](Vector2 a, Vector2 b) {
                return glm::distance(a, place) < glm::distance(b, place);
            };
            EXPECT_TRUE(grid.AreConnected(place, *std::min_element(homes.begin(), homes.end(), isNearer)))
                << creature.GetObject().GetName() << " stands behind a wall, at " << place.x << ", " << place.y;
        });

        game.GetWorld().ForEach<TrailhandSpawnLocation>([&](const TrailhandSpawnLocation& location) {
            const bool isBehindGate =
                location.GetTrailhandSpawnLocationId() == TrailhandSpawnLocationId::RanchGeneralStore;
            const Vector2 place = location.GetObject().GetPosition();
            EXPECT_EQ(grid.AreConnected(arrival, place), !isBehindGate) << location.GetObject().GetName();
            EXPECT_FALSE(isBehindGate && gaps.AreConnected(arrival, place)) << "a gap leads into the town";
        });

        const auto& yards = game.Get<GameplayManagementService>().GetDeliverAreas();
        EXPECT_GT(yards.size(), 1u);
        for (const DeliverArea* yard : yards)
            EXPECT_TRUE(grid.AreConnected(arrival, yard->GetCollectionPosition())) << yard->GetObject().GetPath();
    }
}

// The balance counts on it. Also while the bridges are broken.
TEST(Countries, NoHerdIsFarFromWhereItIsPaid)
{
    for (const char* const country : {"PrairiesLevel", "MountainsLevel", "DesertLevel", "JungleLevel"})
    {
        SCOPED_TRACE(country);
        const PlayedGame game(country);
        auto& paths = game.Get<PathFinder>();
        game.GetWorld().ForEach<NonPlayerEntitySpawner>([&](const NonPlayerEntitySpawner& spawner) {
            const std::string& id = spawner.GetEntitySpawnerSettingsId();
            if (!id.ends_with("Herds") && !id.ends_with("Cows") && !id.ends_with("Turkeys") && !id.ends_with("Bison"))
                return;
            const Vector2 herd = spawner.GetObject().GetPosition();
            float nearest = 1000;
            for (const DeliverArea* yard : game.Get<GameplayManagementService>().GetDeliverAreas())
                if (const Vector2 pay = yard->GetCollectionPosition(); paths.GetGrid().AreConnected(herd, pay))
                    nearest = std::min(nearest, paths.FindNow(herd, pay).GetLength());
            EXPECT_LT(nearest, 62) << id << " at " << herd.x << ", " << herd.y;
        });
    }
}

TEST(Countries, RiversAreCrossedByTheirBridgesOnly)
{
    PlayedGame game;
    const PathGrid& grid = game.Get<PathFinder>().GetGrid();
    EXPECT_FALSE(grid.AreConnected({134, 4}, {146, 4})) << "it is broken";
    game.RepairBridges();
    EXPECT_FALSE(grid.IsClear({134, -10}, {146, -10}));
    EXPECT_TRUE(grid.IsClear({134, 4}, {146, 4}));
}
