#include "game/core/start/SceneLoadingService.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/platform/Files.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/scene/Scenes.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/TemporaryFolder.hpp"

#include <gtest/gtest.h>

TEST(SceneLoading, ALevelTakesThePlaceOfTheOneBeforeOrLeavesItThere)
{
    TemporaryFolder folder;
    for (const char* name : {"Common", "Ranch", "Desert"})
        ASSERT_FALSE(Files::Replace(folder / (std::string(name) + ".json"), "{}"));
    const ComponentTypes types;
    const FieldContext context;
    ManualTime time;
    Clocks clocks(time);
    DelayedCalls calls(clocks);
    Scope application;
    World world(types);
    Templates templates(folder / "templates", world, types, context);
    Scenes scenes(folder / "", world, templates, calls, application);
    scenes.SetComposition("Desert", "", [](Scope&) { throw std::runtime_error("too dry"); });
    ByHand<SceneLoadingService> loading;
    EventManager events;
    AtlasPages pages;
    Sprites sprites(pages, folder / "");
    loading.Take(scenes, world, events, calls, sprites);
    const auto load = [&](const char* name, ScenePlace place) {
        const Promise<Scene*> loaded = loading.LoadScene(name, place);
        for (int frame = 0; frame < 4; ++frame)
        {
            time.Pass(0.02);
            clocks.NextFrame();
            calls.Run();
        }
        EXPECT_TRUE(loaded.IsSettled()) << name;
        loaded.IgnoreErrors();
        return loaded.IsResolved();
    };

    EXPECT_TRUE(load("Ranch", ScenePlace::Beside));
    EXPECT_TRUE(load("Common", ScenePlace::Beside));
    EXPECT_EQ(world.GetActiveScene()->GetName(), "Ranch");

    EXPECT_FALSE(load("Nowhere", ScenePlace::OfActive));
    EXPECT_FALSE(load("Desert", ScenePlace::OfActive));
    EXPECT_EQ(world.GetActiveScene()->GetName(), "Ranch");
    EXPECT_TRUE(loading.IsSceneLoaded("Common"));

    EXPECT_TRUE(load("Ranch", ScenePlace::OfActive)); // the same level anew
    EXPECT_EQ(world.GetScenes().size(), 2u);
}
