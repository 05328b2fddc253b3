#include "engine/audio/ISoundPlayer.hpp"
#include "engine/base/Log.hpp"
#include "engine/motion/FeedbackPlayer.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Flasher.hpp"
#include "engine/motion/MotionTypes.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/render/Display.hpp"
#include "engine/render/RenderTypes.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/ui/UiTypes.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/TemporaryFolder.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

namespace
{
using testing::ElementsAre;

struct HeardSounds : ISoundPlayer
{
    void Play(const std::string& sound, std::optional<Vector2> at, float volume, float) override
    {
        heard.push_back(sound + (at ? " there " : " everywhere ") + std::to_string(std::lround(volume * 100)));
    }
    std::vector<std::string> heard;
};

class FeedbackTest : public testing::Test
{
protected:
    FeedbackTest()
    {
        AddRenderTypes(types);
        AddUiTypes(types);
        AddMotionTypes(types);
        Write("feedback/thud.json", R"({
            "sounds": [ { "sound": "thud", "volume": 0.8 }, { "sound": "echo", "after": 0.5 } ],
            "effects": [ { "template": "puff", "at": [0, 1], "seconds": 1 } ],
            "squashes": [ { "seconds": 1 } ],
            "haptic": "HeavyImpact" })");
        Write("feedback/spin.json", R"({ "sounds": [ { "sound": "whirl" } ], "seconds": 0.5, "loops": true })");
        Write("templates/puff.json", R"({ "components": { "SpriteRenderer": {} } })");
        Write("templates/box.json", R"({ "at": [3, 0], "components": {
            "FeedbackPlayer": { "feedback": "thud" }, "SpriteRenderer": {}, "Flasher": {} } })");
        templates = std::make_unique<Templates>(folder / "templates", world, types, context);
        feedbacks = std::make_unique<ByHand<Feedbacks>>(folder / "feedback", context);
        scope.BindExisting(clocks);
        scope.BindExisting(tweens);
        scope.BindExisting(calls);
        scope.BindExisting(world);
        scope.BindExisting(*templates);
        scope.BindExisting(display);
        scope.BindExisting(pages);
        scope.BindExisting(sprites);
        scope.BindExisting<HeardSounds, ISoundPlayer>(sounds);
        scope.BindExisting<DesktopHaptics, IHaptics>(haptics);
        scope.BindExisting<Feedbacks>(*feedbacks);
        scope.Bind<WorldView>();
        scope.Bind<ObjectPools>();
        scope.Compose();
        feedbacks->Take(scope);
        world.AddScene("Test", scope);
    }
    ~FeedbackTest() override { world.Clear(); }

    void Write(const std::string& name, std::string_view text)
    {
        std::filesystem::create_directories((folder / name).parent_path());
        std::ofstream(folder / name) << text;
    }
    void Pass(double seconds)
    {
        time.Pass(seconds);
        clocks.NextFrame();
        calls.Run();
        tweens.Update();
    }
    std::size_t CountPuffs() const
    {
        std::size_t count = 0;
        for (const GameObject* root : world.GetActiveScene()->GetRoots())
            count += root->GetName() == "puff" && root->IsActive();
        return count;
    }

    TemporaryFolder folder;
    ManualTime time;
    Clocks clocks{time, 10};
    Tweens tweens{clocks};
    DelayedCalls calls{clocks};
    ComponentTypes types;
    FieldContext context;
    Display display{{"", 64, 64, true, false}};
    AtlasPages pages;
    Sprites sprites{pages, "content/art"};
    HeardSounds sounds;
    DesktopHaptics haptics;
    std::unique_ptr<Templates> templates;
    std::unique_ptr<ByHand<Feedbacks>> feedbacks;
    Scope scope;
    World world{types};
};

TEST_F(FeedbackTest, BundlesWhatIsHeardSeenAndFelt)
{
    GameObject& box = templates->Create("box");
    FeedbackPlayer& player = box.Get<FeedbackPlayer>();
    player.Play(0.5f);
    Pass(0);
    EXPECT_THAT(sounds.heard, ElementsAre("thud there 40"));
    EXPECT_EQ(haptics.GetLast(), HapticPreset::HeavyImpact);
    EXPECT_EQ(CountPuffs(), 1u);
    Pass(0.1);
    EXPECT_NE(box.GetLocalScale(), Vector2(1));

    player.RestoreInitialValues();
    EXPECT_EQ(box.GetLocalScale(), Vector2(1));
    Pass(1);
    EXPECT_EQ(sounds.heard.size(), 1u) << "the echo was stopped with the rest";
    EXPECT_EQ(CountPuffs(), 0u);

    player.isAllowed = false;
    player.Play();
    EXPECT_TRUE(player.WhenOver().IsResolved());
    Pass(0);
    EXPECT_EQ(sounds.heard.size(), 1u);
}

TEST_F(FeedbackTest, QuickBlowsLeaveItsShapeAsItWas)
{
    Owner owner;
    GameObject& box = templates->Create("box");
    for (int i = 0; i < 10; ++i)
    {
        feedbacks->Play(owner, "thud", {.object = &box});
        Pass(0.1);
    }
    EXPECT_NE(box.GetLocalScale(), Vector2(1));
    Pass(2);
    EXPECT_EQ(box.GetLocalScale(), Vector2(1));
}

TEST_F(FeedbackTest, WhatIsFarAwayIsOnlyHeard)
{
    haptics.Play(HapticPreset::Selection, 0);
    Owner owner;
    feedbacks->Play(owner, "thud", {Vector2(500, 0)});
    Pass(0);
    EXPECT_EQ(sounds.heard.size(), 1u);
    EXPECT_EQ(haptics.GetLast(), HapticPreset::Selection);
}

TEST_F(FeedbackTest, OfManyPushesTheHandFeelsTheStrongest)
{
    constexpr std::pair<HapticPreset, double> Pushes[] = {{HapticPreset::LightImpact, 1},
                                                          {HapticPreset::LightImpact, 1.02},
                                                          {HapticPreset::HeavyImpact, 1.05},
                                                          {HapticPreset::MediumImpact, 1.1},
                                                          {HapticPreset::LightImpact, 1.2}};
    std::vector<HapticPreset> felt;
    for (const auto& [preset, at] : Pushes)
    {
        haptics.Play(preset, at);
        felt.push_back(haptics.GetLast());
    }
    using enum HapticPreset;
    EXPECT_THAT(felt, ElementsAre(LightImpact, LightImpact, HeavyImpact, HeavyImpact, LightImpact));
}

TEST_F(FeedbackTest, WhatLoopsIsHeardInEachRound)
{
    Owner owner;
    feedbacks->Play(owner, "spin");
    for (int i = 0; i < 11; ++i)
        Pass(0.1);
    EXPECT_EQ(sounds.heard.size(), 3u);
}

TEST_F(FeedbackTest, AFlashEndsWhereItBegan)
{
    GameObject& box = templates->Create("box");
    const SpriteRenderer& sprite = box.Get<SpriteRenderer>();
    box.Get<Flasher>().Flash({1, 0, 0, 1}, 1);
    Pass(0);
    Pass(0.25);
    EXPECT_FLOAT_EQ(sprite.GetAddColour().r, 0.5f);
    Pass(0.5);
    EXPECT_FLOAT_EQ(sprite.GetAddColour().r, 0.5f);
    box.Get<Flasher>().Flash({0, 1, 0, 1}, 1);
    EXPECT_EQ(sprite.GetAddColour(), (Colour{0, 0, 0, 1}));
    Pass(0.2);
    box.SetActive(false);
    EXPECT_EQ(sprite.GetAddColour(), (Colour{0, 0, 0, 1}));
}

TEST_F(FeedbackTest, PoolsTakeBackOncePerUse)
{
    ObjectPools& pools = scope.Get<ObjectPools>();
    GameObject& first = pools.Take("puff", Vector2(1, 2));
    pools.ReturnIn(first, Clock::Game, 1);
    EXPECT_TRUE(pools.Return(first));
    EXPECT_FALSE(pools.Return(first));
    EXPECT_FALSE(first.IsActive());

    GameObject& parent = world.Create("Parent");
    parent.SetLocalPosition({10, 0});
    GameObject& again = pools.Take("puff", Vector2(1, 0), &parent);
    EXPECT_EQ(&again, &first);
    EXPECT_EQ(again.GetPosition(), Vector2(11, 0));
    EXPECT_NE(&pools.Take("puff", std::nullopt), &again);
    Pass(2);
    EXPECT_TRUE(again.IsActive()) << "the delayed return was meant for the first use";

    parent.DestroyNow(); // with what stood in it
    EXPECT_TRUE(pools.Take("puff", std::nullopt).IsActive());
}
} // namespace
