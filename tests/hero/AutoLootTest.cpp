#include "engine/paths/PathFinder.hpp"
#include "engine/physics/Collider.hpp"
#include "game/actors/WorldItem.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/contracts/ItemSources.hpp"
#include "game/contracts/Items.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "game/contracts/Toasts.hpp"
#include "game/input/PlayerInputController.hpp"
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
    void FillBag(const ItemStack& each)
    {
        for (ItemStack& stack : game.Get<IPlayerDataService>().GetPlayerData().inventoryData.saddlebagItemStacks)
            stack = each;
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

    Switch(true);
    game.Wait(0.5f);
    game.Get<PlayerInputController>().moveStarted.Notify(); // a finger on the stick that goes nowhere yet
    EXPECT_FALSE(IsOn());
}

// It may lie behind a fence. He would try for ever.
TEST_F(AutoLootTest, HeLeavesAloneWhatHeCannotTouch)
{
    Drop(ItemId::Wood, {3, 0});
    game.NextFrame();
    game.GetWorld().ForEach<WorldItem>([](WorldItem& item) { item.GetObject().Get<Collider>().SetEnabled(false); });
    Drop(ItemId::Stone, {7, 1});
    Switch(true);
    EXPECT_TRUE(game.Until(8, [&] { return Count(ItemId::Stone) == 1; }));
    EXPECT_EQ(Count(ItemId::Wood), 0);
}

// A tree may stand before rocks.
TEST_F(AutoLootTest, WhatFallsAmongRocksLandsBeforeThem)
{
    PathGrid& ways = game.Get<PathFinder>().GetGrid();
    ways.Block({Quiet + Vector2(-3, 1), Quiet + Vector2(3, 5)});
    game.GetHero()->GetObject().SetPosition(Quiet - Vector2(8, 0));
    for (int i = 0; i < 10; ++i)
        game.Get<EventManager>().Ask(SpawnItemEvent{
            .itemId = ItemId::Wood, .position = Quiet + Vector2(0, 1), .isHopping = true, .isScattered = true});
    game.Wait(1);
    int lying = 0;
    game.GetWorld().ForEach<WorldItem>([&](WorldItem& item) {
        ++lying;
        EXPECT_TRUE(ways.IsFree(item.GetObject().GetPosition()));
    });
    EXPECT_EQ(lying, 10);
}

// Or its wood would lie about.
TEST_F(AutoLootTest, HeFellsNothingWithoutRoomForIt)
{
    std::vector<std::string> told;
    game.Get<EventManager>().Listen<TrailhandInfoToastRequestEvent>(
        game, [&](const auto& event) { told.push_back(event.text); });
    game.Get<EquipmentService>().EquipIfFree(ItemId::Axe1, 0, ItemTransactionReason::None, true);
    const IItemSource* tree = nullptr;
    for (const IItemSource* const source : game.Get<GameplayManagementService>().GetItemSources())
        if (source->GetRow().id == "TreePrairies")
            tree = source;
    ASSERT_TRUE(tree);
    FillBag({ItemId::Axe1, 1, 0});
    game.GetHero()->GetObject().SetPosition(tree->GetSourcePosition() + Vector2(-4, 0));
    Switch(true);
    game.Wait(8);
    EXPECT_FALSE(tree->IsGathered());
    EXPECT_EQ(std::ranges::count(told, "Saddlebag full"), 1);
    FillBag({});
    EXPECT_TRUE(game.Until(20, [&] { return Count(ItemId::Wood) > 0; }));
}

TEST_F(AutoLootTest, HeComesBackForWhatHeHadNoRoomFor)
{
    game.Get<EquipmentService>().EquipIfFree(ItemId::Axe1, 0, ItemTransactionReason::None, true);
    FillBag({ItemId::Axe1, 1, 0});
    game.GetHero()->GetObject().SetPosition(Quiet + Vector2(7, 0));
    Drop(ItemId::Wood, {7, 0});
    game.Wait(1);
    game.GetHero()->GetObject().SetPosition(Quiet + Vector2(11, 0));
    game.Wait(0.2f);
    FillBag({});
    Switch(true);
    EXPECT_TRUE(game.Until(8, [&] { return Count(ItemId::Wood) == 1; }));
}

// They stand in pairs, and he steps beside the one that he came upon first.
TEST_F(AutoLootTest, HeFellsBothOfTwoTrees)
{
    game.Get<EquipmentService>().EquipIfFree(ItemId::Axe1, 0, ItemTransactionReason::None, true);
    std::vector<IItemSource*> trees;
    for (IItemSource* const source : game.Get<GameplayManagementService>().GetItemSources())
        if (source->GetRow().id == "TreePrairies")
            trees.push_back(source);
    int pairs = 0;
    for (IItemSource* const left : trees)
        for (IItemSource* const right : trees)
        {
            const Vector2 way = right->GetSourcePosition() - left->GetSourcePosition();
            if (way.x <= 0 || left->GetSourcePosition().x > 60 || glm::length(way) > 2.6f || left->IsGathered() ||
                right->IsGathered() || pairs == 3)
                continue;
            Switch(false);
            game.GetHero()->GetObject().SetPosition(left->GetSourcePosition() + way / 2.0f +
                                                    Vector2(0, 0.6f * static_cast<float>(++pairs - 2)));
            Switch(true);
            EXPECT_TRUE(game.Until(60, [&] { return left->IsGathered() && right->IsGathered(); }))
                << "at " << left->GetSourcePosition().x;
        }
    EXPECT_EQ(pairs, 3);
}

// A rock without a pickaxe would hold him for ever.
TEST_F(AutoLootTest, HeLeavesAloneWhatHeHasNoToolFor)
{
    game.Get<EquipmentService>().EquipIfFree(ItemId::Axe1, 0, ItemTransactionReason::None, true);
    const auto sources = game.Get<GameplayManagementService>().GetItemSources();
    const auto found =
        std::ranges::find(sources, "Rock", [](const IItemSource* source) { return source->GetRow().id; });
    ASSERT_NE(found, sources.end());
    IItemSource& rock = **found;
    const auto beginAtTheRock = [&] {
        Switch(false);
        game.GetHero()->GetObject().SetPosition(rock.GetSourcePosition() + Vector2(-1.6f, 0));
        Switch(true);
    };
    beginAtTheRock();
    game.Wait(3);
    EXPECT_FALSE(rock.IsGathered());
    game.Get<EquipmentService>().EquipIfFree(ItemId::Pick1, 0, ItemTransactionReason::None, true);
    beginAtTheRock();
    EXPECT_TRUE(game.Until(20, [&] { return rock.IsGathered(); }));
}
} // namespace
