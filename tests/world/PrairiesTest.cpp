#include "engine/paths/PathFinder.hpp"
#include "game/levels/spawners/NonPlayerEntitySpawner.hpp"
#include "game/world/delivery/DeliverArea.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

// The land is drawn by hand, and one tree too many closes a way.
TEST(Prairies, WaysLeadFromTheHouseToAllHerdsAndYardsExceptBehindGates)
{
    const PlayedGame game;
    const PathGrid& grid = game.Get<PathFinder>().GetGrid();
    const Vector2 house = game.GetHero()->GetPosition();

    int herds = 0, closed = 0;
    game.GetWorld().ForEach<NonPlayerEntitySpawner>([&](const NonPlayerEntitySpawner& spawner) {
        const std::string& id = spawner.GetEntitySpawnerSettingsId();
        const bool isBehindGate = id.ends_with("HiddenField") || id.ends_with("Den");
        const Vector2 place = spawner.GetObject().GetPosition();
        EXPECT_TRUE(grid.IsFree(place)) << id << " lies in the scenery, at " << place.x << ", " << place.y;
        EXPECT_EQ(grid.AreConnected(house, place), !isBehindGate) << id << " at " << place.x << ", " << place.y;
        ++(isBehindGate ? closed : herds);
    });
    EXPECT_GT(herds, 20);
    EXPECT_GT(closed, 0);

    const auto& yards = game.Get<GameplayManagementService>().GetDeliverAreas();
    EXPECT_GT(yards.size(), 1u);
    for (const DeliverArea* yard : yards)
        EXPECT_TRUE(grid.AreConnected(house, yard->GetCollectionPosition())) << yard->GetObject().GetPath();

    EXPECT_FALSE(grid.IsClear({134, -10}, {146, -10})) << "the gully stops whoever comes";
    EXPECT_TRUE(grid.IsClear({134, 4}, {146, 4})) << "but not on its bridge";
}
