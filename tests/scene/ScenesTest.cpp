#include "engine/scene/Scenes.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

#include <fstream>

namespace
{
std::vector<std::string> steps;

struct Yard
{
    void Initialize() { steps.push_back("yard starts"); }
    void Dispose() { steps.push_back("yard ends"); }
};

struct Gate : Component
{
    Needed<Yard> yard;
    void Awake() override { steps.push_back("gate awakes"); }
    void OnDestroy() override { steps.push_back("gate ends"); }
};

struct ScenesTest : testing::Test
{
    TemporaryFolder folder;
    ComponentTypes types;
    FieldContext context;
    Scope application;
    ManualTime time;
    Clocks clocks{time};
    DelayedCalls calls{clocks};
    std::unique_ptr<World> world;
    std::unique_ptr<Templates> templates;
    std::unique_ptr<Scenes> scenes;

    void SetUp() override
    {
        steps.clear();
        types.List<Gate>();
        Write("Ranch", R"({ "children": [ { "name": "House" } ] })");
        Write("Level", R"({ "children": [ { "name": "Gate", "components": { "Gate": {} } } ] })");
        Write("Torn", R"({ "children": )");
        world = std::make_unique<World>(types);
        templates = std::make_unique<Templates>(folder / "templates", *world, types, context);
        scenes = std::make_unique<Scenes>(folder, *world, *templates, calls, application);
        scenes->SetComposition("Ranch", "", [](Scope& scope) { scope.Bind<Yard>(); });
        scenes->SetComposition("Level", "Ranch", [](Scope&) {});
    }
    void TearDown() override { scenes.reset(); }
    void Write(const std::string& name, const std::string& text) { std::ofstream(folder / (name + ".json")) << text; }
    void PassFrame()
    {
        time.Pass(0.02);
        clocks.NextFrame();
        calls.Run();
    }
};
} // namespace

TEST_F(ScenesTest, ASceneIsServedByTheScopeOfTheOneItStandsIn)
{
    const auto loaded = scenes->Load("Level");
    EXPECT_FALSE(loaded.IsSettled());
    PassFrame();
    ASSERT_TRUE(loaded.IsResolved());
    Scene* const level = loaded.Result();
    EXPECT_TRUE(scenes->IsLoaded("Ranch"));
    EXPECT_EQ(level->Find("Gate")->Get<Gate>().yard, &level->GetScope().Get<Yard>());

    const auto unloaded = scenes->Unload("Ranch");
    PassFrame();
    EXPECT_TRUE(unloaded.IsResolved());
    EXPECT_TRUE(world->GetScenes().empty());
    EXPECT_EQ(steps, (std::vector<std::string>{"yard starts", "gate awakes", "gate ends", "yard ends"}));
}

// The player closes the game while he travels.
TEST_F(ScenesTest, AtTheEndWhatIsHalfGoneGoesBeforeItsServices)
{
    constexpr int Gates = 1000; // more than a frame's share
    std::string gates = R"({ "children": [)";
    for (int i = 0; i < Gates; ++i)
        gates += std::string(i == 0 ? "" : ",") + R"({ "name": "Gate", "components": { "Gate": {} } })";
    Write("Level", gates + "] }");
    scenes->LoadNow("Level");
    steps.clear();

    const auto unloaded = scenes->Unload("Ranch");
    PassFrame();
    ASSERT_FALSE(unloaded.IsSettled());
    ASSERT_FALSE(steps.empty());
    scenes->UnloadAll();
    EXPECT_EQ(std::ranges::count(steps, "gate ends"), Gates);
    EXPECT_EQ(steps.back(), "yard ends");
}

TEST_F(ScenesTest, WhatCannotBeLoadedIsSaidAndLeavesNothingBehind)
{
    ExpectLog("Torn.json:1: a value is expected here");
    Write("Lost", R"({ "children": [ { "name": "Gate", "components": { "Gate": {} } } ] })");
    for (const char* name : {"Nowhere", "Torn", "Lost"}) // no file, no JSON, nobody to serve its gate
    {
        const auto loaded = scenes->Load(name);
        PassFrame();
        EXPECT_TRUE(loaded.IsRejected()) << name;
        EXPECT_NE(ErrorText(loaded.GetError()), "") << name;
        EXPECT_TRUE(world->GetScenes().empty()) << name;
    }
}
