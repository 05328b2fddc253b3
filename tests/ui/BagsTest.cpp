/*
 * Carries a stack of wood by touch from the saddlebag towards the trunk in a played game, and
 * checks when the move takes place. The fixture gives the wood and opens the inventory. CarryTo
 * leaves the stack in mid-air with the finger down, and each test ends the gesture its own way:
 * one lets go over the trunk, the other closes the popup first.
 */
#include "engine/input/Input.hpp"
#include "engine/ui/UiScreen.hpp"
#include "game/contracts/Popups.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/screens/items/InventoryPopup.hpp"
#include "game/screens/items/ItemContainerDisplay.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

namespace
{
constexpr ItemSlot First{ItemContainerType::Saddlebag, 0}, InTrunk{ItemContainerType::Trunk, 9};

struct Bags : testing::Test
{
    Bags()
    {
        // The tests count on this wood lying in slot 0 of the saddlebag, where CarryTo picks it
        // up.
        items.Give({ItemId::Wood, 5}, ItemTransactionReason::None, false);
        game.Get<EventManager>().Ask(OpenPopup(InventoryPopupPayload{}));
        game.Wait(0.5f);
    }
    std::vector<ItemContainerSlot*> GetSlots() const
    {
        std::vector<ItemContainerSlot*> slots;
        game.GetWorld().ForEach<ItemContainerSlot>([&](ItemContainerSlot& slot) { slots.push_back(&slot); });
        return slots;
    }
    Vector2 PlaceOf(const ItemSlot& place) const
    {
        for (const ItemContainerSlot* const slot : GetSlots())
            if (slot->GetPlace() == place)
                return slot->GetRectTransform().GetWorldBox().GetCentre();
        throw std::runtime_error("There is no such slot.");
    }
    // The first stack, to above that slot. The finger stays down.
    void CarryTo(const ItemSlot& place)
    {
        const Vector2 from = PlaceOf(First), to = PlaceOf(place);
        game.Get<UiScreen>().FillList(); // a touch meets what was drawn last
        input.BeginTouch(1, from);
        // Ten moves, a frame apart, so that the finger drags and does not jump. The last, at 10 /
        // 10, ends right on the target.
        for (int step = 1; step <= 10; ++step)
        {
            game.NextFrame();
            input.MoveTouch(1, Mix(from, to, static_cast<float>(step) / 10));
        }
        game.NextFrame();
        game.Get<UiScreen>().FillList();
        int carried = 0;
        game.GetWorld().ForEach<Draggable>([&](Draggable& item) { carried += item.IsCarried(); });
        // A failed ASSERT leaves CarryTo but not the test that called it.
        ASSERT_EQ(carried, 1);
    }

    // Has to stay above items and input, whose initialisers ask it for them.
    PlayedGame game;
    ItemsService& items = game.Get<ItemsService>();
    Input& input = game.Get<Input>();
};
} // namespace

TEST_F(Bags, WhatIsDroppedOnTheTrunkLiesThereAndShowsSo)
{
    CarryTo(InTrunk);
    EXPECT_TRUE(items.FindStack(First)) << "it moves when it is let go";
    input.EndTouch(1);
    game.Wait(1);
    ASSERT_TRUE(items.FindStack(InTrunk));
    EXPECT_EQ(items.GetAmount(ItemId::Wood), 5);
    for (const ItemContainerSlot* const slot : GetSlots())
    {
        EXPECT_TRUE(slot->IsUpToDate());
        // This holds both ways: the trunk's slot must show an item, and no other slot may.
        EXPECT_EQ(slot->GetItem() != nullptr, slot->GetPlace() == InTrunk);
    }
}

TEST_F(Bags, ClosedInMidAirNothingHasMovedAndNothingIsLeftOnTheScreen)
{
    CarryTo(InTrunk);
    game.GetWorld().ForEach<InventoryPopup>([](InventoryPopup& popup) { popup.Hide(); });
    game.Wait(1);
    // The finger is lifted a second after the popup was hidden, and this late release must not
    // move the stack either.
    input.EndTouch(1);
    game.Wait(0.2f);
    ASSERT_TRUE(items.FindStack(First));
    EXPECT_EQ(items.FindStack(First)->amount, 5);
    int left = 0;
    game.GetWorld().ForEach<UIItem>([&](UIItem&) { ++left; });
    EXPECT_EQ(left, 0);
}
