// Whoever rides out can get everywhere: to each place of arrival, delivery and herd of every land, on foot or hoof.
#include "engine/paths/PathFinder.hpp"
#include "game/levels/TrailhandSpawnLocation.hpp"
#include "game/levels/spawners/NonPlayerEntitySpawner.hpp"
#include "game/world/delivery/DeliverArea.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

namespace
{
class LandsTest : public testing::TestWithParam<const char*>
{
};
} // namespace

TEST_P(LandsTest, EachPlaceCanBeReached)
{
    PlayedGame game(GetParam());
    const PathGrid& grid = game.Get<PathFinder>().GetGrid();
    const Vector2 hero = game.GetHero()->GetPosition();
    const auto expect = [&](const Component& place) {
        const Vector2 at = place.GetObject().GetPosition();
        EXPECT_TRUE(grid.AreConnected(hero, at)) << place.GetObject().GetName() << " at " << at.x << ", " << at.y;
    };
    game.GetWorld().ForEach<TrailhandSpawnLocation>([&](const auto& place) {
        if (place.GetTrailhandSpawnLocationId() != TrailhandSpawnLocationId::RanchGeneralStore) // behind the town gate
            expect(place);
    });
    game.GetWorld().ForEach<DeliverArea>([&](const auto& place) { expect(place); });
    game.GetWorld().ForEach<NonPlayerEntitySpawner>([&](const auto& place) {
        if (!place.GetObject().GetName().ends_with("HiddenField") && !place.GetObject().GetName().ends_with("Den"))
            expect(place);
    });
}

INSTANTIATE_TEST_SUITE_P(All, LandsTest,
                         testing::Values("PrairiesLevel", "MountainsLevel", "DesertLevel", "JungleLevel"),
                         [](const auto& land) { return std::string(land.param); });
