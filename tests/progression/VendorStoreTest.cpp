#include "game/progression/VendorStoreService.hpp"

#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

namespace
{
constexpr auto Saddlebag = ItemContainerType::Saddlebag;
constexpr auto Store = VendorId::GeneralStore;

struct VendorStore : testing::Test
{
    PlayedGame game;
    VendorStoreService& store = game.Get<VendorStoreService>();
    ItemsService& items = game.Get<ItemsService>();
    IPlayerCurrencyService& purse = game.Get<IPlayerCurrencyService>();

    std::int64_t Coins() const { return purse.GetAmount(Currency::Coins); }
    void Earn(std::int64_t coins) { purse.Change({Currency::Coins, coins}, {}); }
    ItemId GetItem(int index) const
    {
        const ItemStack* const stack = items.FindStack({Saddlebag, index});
        return stack ? stack->itemId : ItemId::None;
    }
};
} // namespace

TEST_F(VendorStore, AsksHalfAsMuchAgainAndNoFractions)
{
    EXPECT_EQ(store.GetStorePrice(ItemId::MasterKey, Store).amount, 60); // sells for 40
    EXPECT_EQ(store.GetStorePrice(ItemId::MeatSteak, Store).amount, 7);  // of 5
    EXPECT_EQ(store.GetStorePrice(ItemId::MeatSteak, VendorId::None).amount, 5) << "no store was opened yet";
    game.Get<EventManager>().Raise(VendorStoreOpenEvent{Store});
    EXPECT_EQ(store.GetStorePrice(ItemId::MeatSteak, VendorId::None).amount, 7);
    EXPECT_TRUE(store.GetGoods(VendorId::TestStore).empty());
}

TEST_F(VendorStore, WhatIsBoughtGoesToTheChosenSlotIfThatIsFree)
{
    Earn(100);
    EXPECT_TRUE(store.Buy(ItemId::Axe1, Store, {Saddlebag, 5}).IsOk());
    EXPECT_EQ(GetItem(5), ItemId::Axe1);
    EXPECT_TRUE(store.Buy(ItemId::Nails, Store, {Saddlebag, 5}).IsOk());
    EXPECT_EQ(GetItem(0), ItemId::Nails);
    EXPECT_EQ(Coins(), 100 - 15 - store.GetStorePrice(ItemId::Nails, Store).amount);
}

TEST_F(VendorStore, SellsNothingAboveTheHeroesLevelAndBuysNoLastAxe)
{
    Earn(1000);
    EXPECT_TRUE(store.CanBuy(ItemId::WaterCanteen, Store, Saddlebag).Is(RefusalReason::Locked));
    EXPECT_TRUE(store.Buy(ItemId::WaterCanteen, Store, {Saddlebag, 0}).Is(RefusalReason::Locked));
    EXPECT_EQ(Coins(), 1000);

    store.Buy(ItemId::Axe1, Store, {Saddlebag, 0});
    EXPECT_TRUE(store.Sell({Saddlebag, 0}).Is(RefusalReason::LastOfItsKind));
    store.Buy(ItemId::Axe1, Store, {Saddlebag, 1});
    EXPECT_TRUE(store.Sell({Saddlebag, 0}).IsOk());
    EXPECT_EQ(Coins(), 1000 - 15 - 15 + 10);
}
