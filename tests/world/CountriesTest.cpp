#include "engine/paths/PathFinder.hpp"
#include "game/actors/AutoLootable.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/actors/PhysicsLayers.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/levels/TrailhandSpawnLocation.hpp"
#include "game/levels/spawners/NonPlayerEntitySpawner.hpp"
#include "game/playerdata/mule/MuleService.hpp"
#include "game/world/buildings/UpgradeableBuilding.hpp"
#include "game/world/chests/ChestSpawner.hpp"
#include "game/world/companions/MuleEntity.hpp"
#include "game/world/delivery/DeliverArea.hpp"
#include "game/world/sources/ItemSource.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

namespace
{
constexpr const char* Countries[] = {"PrairiesLevel", "MountainsLevel", "DesertLevel", "JungleLevel"};

bool IsGate(BuildingId building)
{
    return NameOf(building).starts_with("Gate");
}

void OpenGates(PlayedGame& game)
{
    auto& levels = game.Get<IPlayerDataService>().GetPlayerData().buildingsData.buildingsLevel;
    for (const auto& [building, name] : MembersOf<BuildingId>())
        if (IsGate(building))
        {
            levels[building] = 1;
            game.Get<EventManager>().Raise(BuildingUpgradedEvent{building, 1});
        }
    game.Wait(0.5f);
}

// Whether a way leads so near that the hero can take what is there.
bool CanBeReached(const PathGrid& grid, Vector2 from, Vector2 place, float reach = 1.6f)
{
    for (float radius = 0; radius <= reach; radius += 0.2f)
        for (float angle = 0; angle < 360; angle += 15)
            if (const Vector2 beside = place + Rotated({radius, 0}, angle);
                grid.IsFree(beside) && grid.AreConnected(from, beside))
                return true;
    return false;
}
} // namespace

// The countries are drawn by hand, and one tree too many closes a way.
TEST(Countries, WaysLeadFromTheArrivalToAllHerdsAndYardsExceptBehindGates)
{
    for (const char* const country : Countries)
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
    for (const char* const country : Countries)
    {
        SCOPED_TRACE(country);
        const PlayedGame game(country);
        auto& paths = game.Get<PathFinder>();
        int herds = 0;
        game.GetWorld().ForEach<NonPlayerEntitySpawner>([&](const NonPlayerEntitySpawner& spawner) {
            const std::string& id = spawner.GetEntitySpawnerSettingsId();
            if (!id.ends_with("Herds") && !id.ends_with("Cows") && !id.ends_with("Turkeys") && !id.ends_with("Bison"))
                return;
            ++herds;
            const Vector2 herd = spawner.GetObject().GetPosition();
            float nearest = 1000;
            for (const DeliverArea* yard : game.Get<GameplayManagementService>().GetDeliverAreas())
                if (const Vector2 pay = yard->GetCollectionPosition(); paths.GetGrid().AreConnected(herd, pay))
                    nearest = std::min(nearest, paths.FindNow(herd, pay).GetLength());
            EXPECT_LT(nearest, 62) << id << " at " << herd.x << ", " << herd.y;
        });
        EXPECT_GT(herds, 5);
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

TEST(Countries, AllThatCanBeTakenCanBeReached)
{
    for (const char* const country : Countries)
    {
        SCOPED_TRACE(country);
        PlayedGame game(country);
        game.RepairBridges();
        OpenGates(game);
        const PathGrid& grid = game.Get<PathFinder>().GetGrid();
        const Vector2 arrival = game.GetHero()->GetPosition();
        int places = 0;
        const auto look = [&](const char* what, Vector2 place, float reach = 1.6f) {
            ++places;
            EXPECT_TRUE(CanBeReached(grid, arrival, place, reach)) << what << " at " << place.x << ", " << place.y;
        };
        game.GetWorld().ForEach<ChestSpawner>([&](const ChestSpawner& spawner) {
            for (const Vector2 place : spawner.GetPositions())
                look("a chest", spawner.GetObject().ToWorld(place));
        });
        game.GetWorld().ForEach<ItemSource>([&](const ItemSource& source) {
            look("a source", source.GetSourcePosition());
            if (const auto* const side = source.GetObject().FindInChildren<AutoLootable>(Search::All))
                look("the side where he stands to take it by himself", side->GetLootPosition(), 1.1f);
        });
        EXPECT_GT(places, 50);
    }
}

// What grows stands in the way of whoever walks: straight through each tree leads no way.
TEST(Countries, TheMuleGetsPastAllThatGrows)
{
    for (const char* const country : Countries)
    {
        SCOPED_TRACE(country);
        PlayedGame game(country);
        game.Get<MuleService>().unlocked.Notify(CompanionId::Mule);
        game.Wait(2);
        const PathGrid& grid = game.Get<PathFinder>().GetGrid();
        MuleEntity* mule = nullptr;
        game.GetWorld().ForEach<MuleEntity>([&](MuleEntity& each) { mule = &each; });
        ASSERT_TRUE(mule);
        auto& walk = mule->GetObject().Get<Locomotion>();
        walk.SetSpeed(6);
        int walks = 0;
        for (const IItemSource* const source : std::vector(game.Get<GameplayManagementService>().GetItemSources()))
        {
            const Vector2 tree = source->GetSourcePosition(), from = tree - Vector2(2, 0), to = tree + Vector2(2, 0);
            if (walks == 12 || source->GetRow().gatherToolType != ItemSpecificType::Axe || !grid.IsFree(from) ||
                !grid.IsFree(to) || !grid.AreConnected(from, to))
                continue;
            ++walks;
            mule->GetObject().SetPosition(from);
            bool isThere = false;
            walk.MoveToPosition(to, [&] { isThere = true; });
            EXPECT_TRUE(game.Until(8, [&] { return isThere; })) << "stuck at " << tree.x << ", " << tree.y;
        }
        EXPECT_EQ(walks, 12);
    }
}

TEST(Countries, AnOpenGateIsAWay)
{
    int gates = 0;
    for (const char* const country : Countries)
    {
        PlayedGame game(country);
        game.RepairBridges();
        OpenGates(game);
        const PathGrid& grid = game.Get<PathFinder>().GetGrid();
        game.GetWorld().ForEach<UpgradeableBuilding>([&](const UpgradeableBuilding& building) {
            if (!IsGate(building.GetBuildingId()))
                return;
            ++gates;
            const Vector2 gate = building.GetObject().GetPosition();
            EXPECT_TRUE(grid.IsClear(gate - Vector2(0, 1), gate + Vector2(0, 1)) ||
                        game.Get<PathFinder>().FindNow(gate - Vector2(0, 1.5f), gate + Vector2(0, 1.5f)).GetLength() <
                            5)
                << NameOf(building.GetBuildingId());
        });
    }
    EXPECT_EQ(gates, 14);
}
