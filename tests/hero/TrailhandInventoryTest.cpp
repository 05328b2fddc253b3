#include "game/hero/TrailhandInventoryController.hpp"

#include "engine/base/Random.hpp"
#include "engine/physics/ColliderShapes.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/physics/PhysicsTypes.hpp"
#include "engine/render/AtlasPages.hpp"
#include "engine/render/Display.hpp"
#include "engine/render/RenderTypes.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "engine/scene/World.hpp"
#include "engine/ui/Pointer.hpp"
#include "game/actors/WorldItem.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/Toasts.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/input/InputService.hpp"
#include "tests/support/Player.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

namespace
{
struct TrailhandInventoryTest : testing::Test
{
    TrailhandInventoryTest()
    {
        AddPhysicsTypes(types);
        AddRenderTypes(types);
        types.List<WorldItem>();
        types.List<TrailhandInventoryController>();
        level.BindExisting(clocks);
        level.BindExisting(tweens);
        level.BindExisting(display);
        level.BindExisting(pages);
        level.BindExisting(sprites);
        level.BindExisting(pointer);
        level.Make<Random, IRandom>(3);
        level.Make<Layers>();
        level.BindExisting(texts);
        level.Bind<Physics>();
        level.Bind<WorldView>();
        level.Bind<InputService>();
        level.Compose();
        world.AddScene("Test", level);

        GameObject& hero = world.Create("Hero");
        body = &hero.Add<CircleCollider>();
        inventory = &hero.Add<TrailhandInventoryController>();
        player.Take<TrailhandInfoToastRequestEvent>(
            [this](const auto& event) { toasts.emplace_back(event.text, event.amount); });
    }
    ~TrailhandInventoryTest() override { world.Clear(); }

    // He comes upon it, in that moment.
    Ref<WorldItem> Meet(ItemId itemId, int amount)
    {
        GameObject& object = world.Create("Item");
        object.Add<SpriteRenderer>();
        auto& collider = object.Add<CircleCollider>();
        auto& item = object.Add<WorldItem>();
        item.Appear({.itemId = itemId, .amount = amount});
        inventory->OnContactEnter({*body, collider});
        return &item;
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

    Player player;
    ManualTime time;
    Clocks clocks{time};
    Tweens tweens{clocks};
    Display display{{"", 64, 64, true, false}};
    AtlasPages pages;
    Sprites sprites{pages, SOURCE_FOLDER "/content/art"};
    Pointer pointer;
    Localization texts{""}; // gives the keys
    ComponentTypes types;
    Scope level{&player.GetScope()};
    World world{types};
    CircleCollider* body = nullptr;
    TrailhandInventoryController* inventory = nullptr;
    using Toasts = std::vector<std::pair<std::string, int>>; // with how many it speaks of
    Toasts toasts;
};
} // namespace

TEST_F(TrailhandInventoryTest, WaitsUntilThePlayerCanAct)
{
    ExpectLog("TriggerHapticsPresetEvent");
    Hold popup = BlockInput(player.Get<EventManager>(), InputType::Player, "a popup is open");
    const auto wood = Meet(ItemId::Wood, 3);
    Pass(1);
    EXPECT_EQ(player.Items().GetAmount(ItemId::Wood), 0);
    popup.Release();
    Pass(1);
    EXPECT_EQ(player.Items().GetAmount(ItemId::Wood), 3);
    EXPECT_FALSE(wood);
    EXPECT_EQ(toasts, (Toasts{{"ITEM_WOOD", 3}}));
}

TEST_F(TrailhandInventoryTest, LeavesWhatDoesNotFit)
{
    ExpectLog("TriggerHapticsPresetEvent");
    const int limit = player.Items().GetInfo(ItemId::Wood).item->maxStackAmount;
    player.Record().inventoryData.saddlebagItemStacks = {{ItemId::Wood, limit - 2, 0}};
    const auto wood = Meet(ItemId::Wood, 5);
    Pass(1);
    ASSERT_TRUE(wood);
    EXPECT_EQ(wood->GetStack().amount, 3);
    player.Record().inventoryData.saddlebagItemStacks.front() = {ItemId::Wood, limit - 3, 0};
    Pass(1);
    EXPECT_FALSE(wood) << "it lay under him, and there is room again";
    player.Record().inventoryData.saddlebagItemStacks = {{ItemId::Wood, limit, 0}};
    toasts.clear();
    for (int i = 0; i < 3; ++i)
        Meet(ItemId::Stone, 1);
    Pass(1);
    EXPECT_EQ(toasts, (Toasts{{"TOAST_INVENTORY_FULL", 0}})) << "said once";
}
