#include "game/world/zones/AutomaticItemTransfer.hpp"

#include "engine/scene/Templates.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

// The items are home at once, whatever becomes of their pictures; what the hero wants to keep with him stays.
TEST(AutomaticItemTransfer, EmptiesTheSaddlebagOfWhoComesBy)
{
    PlayedGame game;
    auto& items = game.Get<ItemsService>();
    for (const ItemId item : {ItemId::Feather_Common, ItemId::Hide_Common, ItemId::MeatSteak})
        items.Give({item, 3}, ItemTransactionReason::None, false, std::array{ItemContainerType::Saddlebag});
    auto& place = game.Get<Templates>().Create<AutomaticItemTransfer>("item-transfer");
    int started = 0, finished = 0;
    place.started.Listen(game, [&] { ++started; });
    place.finished.Listen(game, [&] { ++finished; });
    place.GetObject().SetPosition(game.GetHero()->GetPosition());
    game.Wait(0.1f);
    EXPECT_EQ(items.GetAmount(ItemContainerType::Trunk, ItemId::Feather_Common), 3);
    EXPECT_EQ(items.GetAmount(ItemContainerType::Trunk, ItemId::Hide_Common), 3);
    EXPECT_EQ(items.GetAmount(ItemContainerType::Saddlebag, ItemId::Hide_Common), 0);
    EXPECT_EQ(items.GetAmount(ItemContainerType::Saddlebag, ItemId::MeatSteak), 3);
    EXPECT_EQ(finished, 0);
    game.Wait(3);
    EXPECT_EQ(started, 1);
    EXPECT_EQ(finished, 1);
}
