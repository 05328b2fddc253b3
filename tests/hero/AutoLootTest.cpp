#include "game/config/rows/WorldRows.hpp"
#include "game/contracts/ItemSources.hpp"
#include "game/contracts/Items.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/progression/TrailhandService.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

namespace
{
struct AutoLootTest : testing::Test
{
    AutoLootTest() { game.GetHero()->GetObject().SetPosition(Quiet); }

    void Drop(ItemId item, Vector2 at)
    {
        game.Get<EventManager>().Ask(SpawnItemEvent{.itemId = item, .position = Quiet + at});
    }
    int Count(ItemId item) { return game.Get<ItemsService>().GetAmount(item); }
    void Switch(bool isOn) { game.Get<TrailhandService>().SetAutoLootState(isOn); }
    bool IsOn() { return game.Get<TrailhandService>().GetIsAutoLootActive().GetValue(); }

    static constexpr Vector2 Quiet{-52, 12}; // nothing grows or grazes there
    PlayedGame game;
};

TEST_F(AutoLootTest, HeTakesOneThingAfterTheOther)
{
    int toasts = 0;
    game.Get<EventManager>().Listen<ShowToastMessageEvent>(
        game, [&](const auto& event) { toasts += event.key == "TOAST_AUTO_LOOT_STOP"; });
    Drop(ItemId::Wood, {4, 0});
    Drop(ItemId::Stone, {7, 1});
    Switch(true);
    EXPECT_TRUE(game.Until(8, [&] { return Count(ItemId::Wood) == 1 && Count(ItemId::Stone) == 1; }));
    game.Wait(5);
    EXPECT_EQ(toasts, 1);
    EXPECT_TRUE(IsOn());

    game.Hold(Key::A, 0.1f);
    EXPECT_FALSE(IsOn());
}

// A rock without a pickaxe would hold him for ever.
TEST_F(AutoLootTest, HeLeavesAloneWhatHeHasNoToolFor)
{
    game.Get<EquipmentService>().EquipIfFree(ItemId::Axe1, 0, ItemTransactionReason::None, true);
    IItemSource* tree = nullptr;
    for (IItemSource* const source : game.Get<GameplayManagementService>().GetItemSources())
        if (!tree && source->GetRow().id == "Rock")
        {
            game.GetHero()->GetObject().SetPosition(source->GetSourcePosition() + Vector2(-1.6f, 0));
            tree = source;
        }
    Switch(true);
    game.Wait(3);
    EXPECT_FALSE(tree->IsGathered());
    game.Get<EquipmentService>().EquipIfFree(ItemId::Pick1, 0, ItemTransactionReason::None, true);
    EXPECT_TRUE(game.Until(90, [&] { return tree->IsGathered(); })) << "after what lies nearer";
}
} // namespace
