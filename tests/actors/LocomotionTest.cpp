#include "game/actors/Locomotion.hpp"

#include "engine/base/Problems.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/physics/PhysicsTypes.hpp"
#include "game/actors/PhysicsLayers.hpp"
#include "game/levels/LevelTypes.hpp"

#include <gtest/gtest.h>

TEST(Locomotion, ActorsArriveWhateverStandsInTheirWay)
{
    ComponentTypes types;
    ClassRegistry classes;
    AddPhysicsTypes(types);
    AddLevelTypes(types, classes);
    Problems problems;
    ManualTime time;
    Scope scope;
    scope.Make<Layers>(Layers::Read(
        R"({ "numbers": { "OBSTACLES": 6, "CATTLE": 9 }, "meetings": { "OBSTACLES": ["CATTLE"] } })", problems));
    auto& physics = scope.Bind<Physics>();
    auto& paths = scope.Bind<PathFinder>();
    Clocks& clocks = scope.Make<Clocks>(time);
    scope.Make<Tweens>(clocks);
    scope.Make<Random, IRandom>(3);
    scope.Compose();
    World world(types);
    world.AddScene("Test", scope);

    // Fences as thin as a hand, with gaps at alternating ends.
    for (int i = 0; i < 4; ++i)
    {
        GameObject& fence = world.Create("Fence");
        fence.SetPosition({5 + 4 * i, i % 2 ? 12 : 8});
        fence.SetLayer(PhysicsLayers::Obstacles);
        fence.Add<BoxCollider>().SetSize({0.1f, 16});
    }
    physics.Step(0);
    PathGrid grid({{0, 0}, {22, 20}}, 0.5f);
    grid.BlockScenery(world, MaskOf(PhysicsLayers::Obstacles), 0.45f);
    paths.SetGrid(std::move(grid));

    int arrived = 0;
    constexpr int Actors = 20;
    for (int i = 0; i < Actors; ++i)
    {
        GameObject& actor = world.Create("Actor " + std::to_string(i));
        actor.SetIsActor(true);
        actor.SetLayer(PhysicsLayers::Cattle);
        actor.SetPosition({2, i});
        actor.Add<CircleCollider>().SetRadius(0.4f);
        actor.Add<Body>();
        actor.Add<EntityCollider>();
        actor.Add<EntityMovement>();
        auto& walk = actor.Add<Locomotion>();
        walk.SetSpeed(1 + static_cast<float>(i % 5) * 2.5f);
        walk.MoveToPosition({20, 19 - i}, [&] { ++arrived; });
    }
    for (int frame = 0; frame < 100 * 60 && arrived < Actors; ++frame)
    {
        physics.Step(1 / 60.0f);
        world.StartNew();
        world.Update();
        paths.Tick();
    }
    EXPECT_EQ(arrived, Actors);
    world.Clear();
}
