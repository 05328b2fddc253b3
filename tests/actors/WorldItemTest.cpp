#include "game/actors/WorldItem.hpp"

#include "engine/base/Random.hpp"
#include "engine/render/AtlasPages.hpp"
#include "engine/render/Display.hpp"
#include "engine/render/RenderTypes.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "engine/scene/World.hpp"
#include "tests/support/TestConfig.hpp"

#include <gtest/gtest.h>

namespace
{
struct WorldItemTest : testing::Test
{
    WorldItemTest()
    {
        AddRenderTypes(types);
        types.List<WorldItem>();
        scope.BindExisting(clocks);
        scope.BindExisting(tweens);
        scope.BindExisting(display);
        scope.BindExisting(pages);
        scope.BindExisting(sprites);
        scope.Bind<WorldView>();
        scope.Make<Random, IRandom>(3);
        scope.BindExisting(TestConfig::GetBalance());
        scope.Compose();
        world.AddScene("Test", scope);
        hero = &world.Create("Hero");
        hero->SetPosition({6, 0});
    }
    ~WorldItemTest() override { world.Clear(); }
    WorldItem& Spawn(const SpawnItemEvent& spawned)
    {
        GameObject& object = world.Create("Item");
        object.Add<SpriteRenderer>();
        auto& item = object.Add<WorldItem>();
        item.Appear(spawned);
        return item;
    }
    void Pass(double seconds)
    {
        for (double passed = 0; passed < seconds - 0.001; passed += 0.1)
        {
            time.Pass(0.1);
            clocks.NextFrame();
            world.StartNew();
            world.Update();
            tweens.Update();
            world.DestroyDying();
        }
    }

    ManualTime time;
    Clocks clocks{time};
    Tweens tweens{clocks};
    Display display{{"", 64, 64, true, false}};
    AtlasPages pages;
    Sprites sprites{pages, SOURCE_FOLDER "/content/art"};
    ComponentTypes types;
    Scope scope;
    World world{types};
    GameObject* hero = nullptr;
};
} // namespace

TEST_F(WorldItemTest, FliesToWhoeverTakesItAndKeepsWhatIsLeft)
{
    WorldItem& item = Spawn({.itemId = ItemId::Wood, .amount = 5, .reason = ItemSpawnReason::InventoryDrop});
    const Ref<WorldItem> alive(&item);
    Pass(0.3);
    EXPECT_FALSE(item.CanBeCollected()) << "the hero stands on what he drops";
    Pass(0.3);
    ASSERT_TRUE(item.CanBeCollected());

    int reached = 0;
    const auto takeThree = [&](WorldItem& taken) {
        ++reached;
        taken.SetAmount(std::max(taken.GetStack().amount - 3, 0));
    };
    item.FlyTo(*hero, takeThree);
    EXPECT_FALSE(item.CanBeCollected()) << "taken only once";
    Pass(2);
    EXPECT_EQ(reached, 1) << "however long the frames are, it does not fly past";
    EXPECT_EQ(item.GetStack().amount, 2);
    item.FlyTo(*hero, takeThree);
    Pass(1);
    EXPECT_FALSE(alive) << "nothing is left of it";
}

TEST_F(WorldItemTest, StaysWhereItsTargetWasLost)
{
    WorldItem& item = Spawn({.itemId = ItemId::Wood, .isHopping = true, .isScattered = true});
    item.FlyTo(*hero, [](WorldItem&) { ADD_FAILURE(); });
    Pass(0.2);
    hero->Destroy();
    Pass(1);
    EXPECT_TRUE(item.CanBeCollected());
}
