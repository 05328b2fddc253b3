#include "engine/base/Random.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "tests/support/Player.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace
{
constexpr auto None = ItemTransactionReason::None;
constexpr auto Saddlebag = ItemContainerType::Saddlebag;
constexpr auto Trunk = ItemContainerType::Trunk;

// Small containers, and few items: wood in fives, an axe with three levels, a hat, a steak.
ConfigTables MakeTables(int saddlebagSlots = 3, int trunkSlots = 2)
{
    ConfigTables tables;
    tables.settings.saddlebagSlots = saddlebagSlots;
    tables.settings.defaultTrunkSlots = trunkSlots;
    tables.settings.saddlebagPaidSlotsCosts = {{Currency::Coins, 10}};
    tables.settings.saddlebagPremiumOfferSlots = 2;
    const auto add = [&](ItemId id, ItemType type, ItemSpecificType slot, int limit) {
        ItemRow row;
        row.id = NameOf(id);
        row.itemId = id;
        row.itemType = type;
        row.itemSpecificType = slot;
        row.maxStackAmount = limit;
        row.price = {Currency::Coins, 20};
        row.hardCurrencyConversion = 2;
        if (id == ItemId::Axe1)
            row.upgrades = {"Axe1_0", "Axe1_1", "Axe1_2"};
        tables.items.Add(row);
    };
    add(ItemId::Wood, ItemType::Material, ItemSpecificType::None, 5);
    add(ItemId::Axe1, ItemType::Tool, ItemSpecificType::Axe, 1);
    add(ItemId::Hat1, ItemType::Clothing, ItemSpecificType::Hat, 2);
    add(ItemId::MeatSteak, ItemType::Consumable, ItemSpecificType::None, 3);
    for (int level = 0; level < 3; ++level)
        tables.itemLevels.Add({"Axe1_" + std::to_string(level),
                               level,
                               {},
                               {AbstractRewardId::BlueprintTool, 1},
                               {Currency::Coins, 100},
                               10 * (level + 1)});
    ConsumableRow steak;
    steak.id = "Steak";
    steak.itemIds = {ItemId::MeatSteak};
    tables.consumables.Add(steak);
    return tables;
}

// "Wood 5, -, Axe1 1 +2": slot by slot.
std::string Content(const auto& stacks)
{
    std::string text;
    for (const ItemStack& stack : stacks)
    {
        text += text.empty() ? "" : ", ";
        text += stack.IsEmpty() ? "-" : std::string(NameOf(stack.itemId)) + " " + std::to_string(stack.amount);
        text += stack.level ? " +" + std::to_string(stack.level) : "";
    }
    return text;
}

struct ItemsTest : testing::Test
{
    ItemsTest()
    {
        player.Hear<ItemAssignedEvent>([this](const auto& event) {
            heard += "+" + std::to_string(event.amountDelta) + std::string(NameOf(event.itemId)) + " ";
        });
        player.Hear<ItemRemovedEvent>([this](const auto& event) {
            heard += "-" + std::to_string(event.removedAmount) + std::string(NameOf(event.itemId)) + " ";
        });
    }
    std::string Bag() { return Content(player.Items().GetStacks(Saddlebag)); }
    std::string Chest() { return Content(player.Items().GetStacks(Trunk)); }
    void Fill(std::vector<ItemStack> saddlebag, std::vector<ItemStack> trunk = {{}, {}})
    {
        player.Record().inventoryData.saddlebagItemStacks = std::move(saddlebag);
        player.Record().inventoryData.trunkItemStacks = std::move(trunk);
    }

    Player player{MakeTables()};
    std::string heard;
};
} // namespace

TEST_F(ItemsTest, WhatFitsNowhereWaitsForRoom)
{
    Fill({{}, {ItemId::Wood, 4, 0}, {ItemId::Wood, 1, 1}}, {{ItemId::Hat1, 2, 0}, {}});
    player.Get<RewardService>().Give({{}, {{ItemId::Wood, 20}}, {}}, {});
    EXPECT_EQ(Bag(), "Wood 5, Wood 5, Wood 1 +1") << "stacks are filled up before new ones are begun";
    EXPECT_EQ(Chest(), "Hat1 2, Wood 5");
    EXPECT_EQ(heard, "+1Wood +5Wood +5Wood ");
    EXPECT_EQ(Content(player.Record().inventoryData.pendingItemStacks), "Wood 9");

    std::string told;
    player.Take<ShowToastMessageEvent>([&](const auto& event) { told = event.key; });
    player.NextFrame();
    EXPECT_EQ(told, "TOAST_ITEMS_WAIT_FOR_ROOM");
    EXPECT_TRUE(player.Items().Take({ItemId::Wood, 7}, None)) << "what waits is not there to pay with";
    ItemTransactionReason reason = ItemTransactionReason::Claim;
    player.Hear<ItemAssignedEvent>([&](const auto& event) { reason = event.reason; });
    player.NextFrame();
    EXPECT_EQ(reason, None) << "it was found, however long it waited";
    EXPECT_EQ(Content(player.Record().inventoryData.pendingItemStacks), "Wood 2");
}

TEST_F(ItemsTest, PricesArePaidWholeOrNotAtAll)
{
    Fill({{ItemId::Wood, 3, 0}, {}, {}}, {{ItemId::Wood, 4, 0}, {}});
    const ItemAmount twice[] = {{ItemId::Wood, 4}, {ItemId::Wood, 4}};
    EXPECT_FALSE(player.Items().Take(twice, None)) << "each alone could be paid";
    EXPECT_EQ(player.Items().FindMissing(twice), (std::vector<ItemAmount>{{ItemId::Wood, 1}}));

    RewardCollection price{{{Currency::Coins, 60}, {Currency::Coins, 60}}, {{ItemId::Wood, 5}}, {}};
    player.SetCoins(100);
    EXPECT_FALSE(player.Get<RewardService>().Pay(price, {}));
    EXPECT_EQ(player.Coins(), 100);
    EXPECT_EQ(heard, "");
    player.SetCoins(120);
    EXPECT_TRUE(player.Get<RewardService>().Pay(price, {}));
    EXPECT_EQ(player.Coins(), 0);
    EXPECT_EQ(Bag() + " | " + Chest(), "-, -, - | Wood 2, -") << "from the saddlebag first";
}

TEST_F(ItemsTest, DraggedStacksMoveJoinOrChangePlaces)
{
    const struct
    {
        ItemStack from, to;
        const char* after;
    } cases[] = {
        {{ItemId::Wood, 4, 0}, {}, "-, Wood 4, -"},
        {{ItemId::Wood, 4, 0}, {ItemId::Wood, 3, 0}, "Wood 2, Wood 5, -"},
        {{ItemId::Wood, 4, 0}, {ItemId::Wood, 5, 0}, "Wood 4, Wood 5, -"},
        {{ItemId::Axe1, 1, 0}, {ItemId::Axe1, 1, 2}, "Axe1 1 +2, Axe1 1, -"},
        {{ItemId::Wood, 4, 0}, {ItemId::Axe1, 1, 1}, "Axe1 1 +1, Wood 4, -"},
        {{}, {ItemId::Axe1, 1, 1}, "-, Axe1 1 +1, -"},
    };
    for (const auto& [from, to, after] : cases)
    {
        Fill({from, to, {}});
        player.Items().Move({Saddlebag, 0}, {Saddlebag, 1});
        EXPECT_EQ(Bag(), after);
    }
    Fill({{ItemId::Wood, 5, 0}, {}, {}});
    EXPECT_FALSE(player.Items().Move({Saddlebag, 0}, {Saddlebag, 3}));
    EXPECT_FALSE(player.Items().Move({Saddlebag, -1}, {Saddlebag, 1}));
    EXPECT_TRUE(player.Items().Split({Saddlebag, 0}));
    EXPECT_EQ(Bag(), "Wood 3, Wood 2, -");
}

TEST_F(ItemsTest, EquippingTakesTheTappedItemAndPutsTheWornOneInItsPlace)
{
    auto& equipment = player.Get<EquipmentService>();
    std::string changes;
    player.Hear<EquipmentChangedEvent>([&](const auto& event) {
        changes += (event.isEquipped ? "on" : "off") + std::to_string(event.level) + (event.isFirstEver ? "! " : " ");
        EXPECT_EQ(player.Items().GetAmount(ItemId::Axe1), 1) << "told before the change was complete";
    });
    Fill({{ItemId::Axe1, 1, 0}, {ItemId::Axe1, 1, 2}, {ItemId::Hat1, 2, 0}});
    EXPECT_TRUE(equipment.Equip({Saddlebag, 1}).IsOk());
    EXPECT_EQ(Bag(), "Axe1 1, -, Hat1 2") << "not the first of its kind";
    EXPECT_EQ(equipment.GetGearScore(), 30);
    EXPECT_TRUE(equipment.Equip({Saddlebag, 0}).IsOk());
    EXPECT_EQ(Bag(), "Axe1 1 +2, -, Hat1 2");
    EXPECT_EQ(equipment.GetGearScore(), 10);
    EXPECT_EQ(changes, "on2! off2 on0 ");

    player.Record().equipmentData.equipmentBySpecificType[ItemSpecificType::Hat] = {ItemId::Hat1, 1, 1};
    EXPECT_TRUE(equipment.Equip({Saddlebag, 2}).IsOk());
    EXPECT_EQ(Bag(), "Axe1 1 +2, Hat1 1 +1, Hat1 1") << "one of a stack; the worn one finds another place";
    EXPECT_FALSE(equipment.Unequip(ItemSpecificType::Hat, {Saddlebag, 1}).IsOk()) << "taken";
    EXPECT_TRUE(player.Items().TakeFrom({Saddlebag, 1}, 1, None));
    EXPECT_FALSE(equipment.Unequip(ItemSpecificType::Hand, {Saddlebag, 1}).IsOk());
    EXPECT_TRUE(equipment.Unequip(ItemSpecificType::Hat, {Saddlebag, 1}).IsOk());
    EXPECT_EQ(Bag(), "Axe1 1 +2, Hat1 1, Hat1 1");
}

TEST(Equipment, WhatHeBeganWithGoesHomeWhenBetterComes)
{
    Player player;
    auto& equipment = player.Get<EquipmentService>();
    ASSERT_EQ(equipment.FindStack(ItemSpecificType::Hat)->itemId, ItemId::Hat0);
    EXPECT_TRUE(equipment.EquipIfFree(ItemId::Hat1, 2, ItemTransactionReason::None, true));
    EXPECT_EQ(equipment.GetLevel(ItemSpecificType::Hat), 2);
    EXPECT_EQ(player.Items().GetAmount(ItemContainerType::Trunk, ItemId::Hat0), 1);
    EXPECT_FALSE(equipment.EquipIfFree(ItemId::Hat2, 0, ItemTransactionReason::None, true)) << "he chose that one";
}

TEST_F(ItemsTest, PickedUpItemsKeepTheirLevel)
{
    auto& saddlebag = player.Get<SaddlebagService>();
    EXPECT_EQ(saddlebag.Add({ItemId::Axe1, 3, 1}, None, true), 0);
    EXPECT_EQ(player.Get<EquipmentService>().GetLevel(ItemSpecificType::Axe), 1);
    EXPECT_EQ(Bag(), "Axe1 1 +1, Axe1 1 +1, -");

    int told = 0;
    player.Hear<ItemAddedToSaddlebagEvent>([&](const auto& event) { told = event.amount; });
    EXPECT_EQ(saddlebag.Add({ItemId::Wood, 7, 0}, None, true), 2);
    EXPECT_EQ(told, 5) << "what came in, not what was offered";
}

TEST_F(ItemsTest, ASmallerContainerKeepsNothingBack)
{
    Fill({{ItemId::Wood, 5, 0}, {}, {}, {ItemId::Axe1, 1, 2}, {ItemId::Wood, 9, 0}}, {{ItemId::Hat1, 2, 0}, {}});
    player.Get<SaddlebagService>().Initialize();
    EXPECT_EQ(Bag(), "Wood 5, Axe1 1 +2, Wood 5");
    EXPECT_EQ(Chest(), "Hat1 2, Wood 4");

    // The slots for sale and those of the super saddlebag add up, whichever comes first.
    player.SetCoins(15);
    player.Get<RewardService>().Give(AbstractRewardAmount{AbstractRewardId::SuperSaddlebag, 1}, {});
    EXPECT_EQ(player.Items().GetStacks(Saddlebag).size(), 5u);
    EXPECT_TRUE(player.Get<SaddlebagService>().BuySlot().IsOk());
    EXPECT_EQ(player.Items().GetStacks(Saddlebag).size(), 6u);
    EXPECT_FALSE(player.Get<SaddlebagService>().BuySlot().IsOk());
    EXPECT_EQ(player.Coins(), 5);
}

TEST_F(ItemsTest, TradeIsFairAndRefusesTheUnknown)
{
    auto& uses = player.Get<ItemUseService>();
    Fill({{ItemId::Wood, 3, 0}, {ItemId::Axe1, 1, 0}, {static_cast<ItemId>(111111), 4, 0}});
    EXPECT_TRUE(uses.Sell({Saddlebag, 0}, RewardChangeReason::VendorStore).IsOk());
    EXPECT_EQ(player.Coins(), 60);
    EXPECT_FALSE(uses.Sell({Saddlebag, 1}, RewardChangeReason::VendorStore).IsOk()) << "his last axe";
    for (const int slot : {2, 0, 7, -1})
    {
        const ItemSlot at{Saddlebag, slot};
        for (const Refusal& refusal : {uses.Sell(at, {}), uses.Drop(at), uses.Discard(at), uses.Consume(at),
                                       player.Get<EquipmentService>().Equip(at)})
            EXPECT_FALSE(refusal.IsOk());
    }
    EXPECT_EQ(Bag().substr(0, 12), "-, Axe1 1,  ") << "an item that left the tables stays";

    EXPECT_FALSE(uses.Buy(ItemId::Hat1, {}, {Saddlebag}, {}).IsOk()) << "without a price it is not for sale";
    EXPECT_TRUE(uses.Buy(ItemId::Hat1, {Currency::Coins, 100}, {Saddlebag}, {}).Is(RefusalReason::TooExpensive));
    player.SetCoins(100);
    EXPECT_TRUE(uses.CanBuy(ItemId::Hat1, {Currency::Coins, 100}, Saddlebag).IsOk());
    EXPECT_TRUE(uses.Buy(ItemId::Hat1, {Currency::Coins, 100}, {Saddlebag}, {}).IsOk());
    EXPECT_EQ(player.Coins(), 0);
    EXPECT_EQ(player.Items().GetAmount(ItemId::Hat1), 1);
    Fill({{ItemId::Wood, 3, 0}, {ItemId::Axe1, 1, 0}, {ItemId::MeatSteak, 1, 0}});
    player.SetCoins(100);
    EXPECT_TRUE(uses.Buy(ItemId::Hat1, {Currency::Coins, 100}, {Saddlebag}, {}).Is(RefusalReason::NoRoom));
}

TEST_F(ItemsTest, AnUpgradeTakesItsWholePrice)
{
    auto& upgrades = player.Get<ItemUpgradesService>();
    std::vector<std::string> paidFor;
    player.Hear<CurrencyChangedEvent>([&](const auto& event) { paidFor.push_back(event.why.details); });
    Fill({{ItemId::Axe1, 1, 0}, {}, {}});
    player.SetCoins(1000);
    EXPECT_FALSE(upgrades.Upgrade({Saddlebag, 0}).IsOk()) << "no blueprint";
    EXPECT_EQ(player.Coins(), 1000);
    player.Get<RewardService>().Give(AbstractRewardAmount{AbstractRewardId::BlueprintTool, 5}, {});
    EXPECT_TRUE(upgrades.CanUpgradeAny());
    EXPECT_TRUE(upgrades.Upgrade({Saddlebag, 0}).IsOk());
    player.Get<EquipmentService>().Equip({Saddlebag, 0});
    EXPECT_TRUE(upgrades.Upgrade(ItemSpecificType::Axe).IsOk());
    EXPECT_FALSE(upgrades.Upgrade(ItemSpecificType::Axe).IsOk()) << "the last level";
    EXPECT_EQ(player.Get<EquipmentService>().GetLevel(ItemSpecificType::Axe), 2);
    EXPECT_EQ(player.Coins(), 800);
    EXPECT_EQ(player.Get<RewardService>().GetAmount(AbstractRewardId::BlueprintTool), 3);
    EXPECT_THAT(paidFor, testing::ElementsAre("Axe1_Upgrade_0", "Axe1_Upgrade_1"));
}

// Whatever is done in whatever order: each item is in a slot, worn, waiting, or was told to have gone.
TEST_F(ItemsTest, NothingIsLostOrDoubledInAnyOrder)
{
    Random random(7);
    auto& items = player.Items();
    auto& uses = player.Get<ItemUseService>();
    const ItemId kinds[] = {ItemId::Wood, ItemId::Axe1, ItemId::Hat1, ItemId::MeatSteak};
    const ItemContainerType containers[] = {Saddlebag, Trunk, ItemContainerType::Mule};
    std::map<std::pair<ItemId, int>, int> expected;
    player.Hear<ItemDroppedEvent>([&](const auto& e) { expected[{e.itemId, e.level}] -= e.amount; });
    player.Hear<ItemConsumedEvent>([&](const auto& e) { --expected[{e.itemId, 0}]; });
    const auto slot = [&] {
        return ItemSlot{*random.Pick(containers), static_cast<int>(random.Integer(-1, 5))};
    };
    const auto count = [&] {
        std::map<std::pair<ItemId, int>, int> owned;
        const auto add = [&](const ItemStack& stack) {
            owned[{stack.itemId, stack.level}] += stack.amount;
            EXPECT_EQ(stack.IsEmpty(), stack.amount == 0);
        };
        for (const ItemContainerType container : containers)
            std::ranges::for_each(items.GetStacks(container), add);
        std::ranges::for_each(player.Record().inventoryData.pendingItemStacks, add);
        for (const auto& [type, stack] : player.Record().equipmentData.equipmentBySpecificType)
            add(stack);
        return owned;
    };

    for (int i = 0; i < 20000; ++i)
    {
        const ItemSlot at = slot();
        const auto deed = random.Integer(0, 11);
        if (deed == 0)
        {
            const ItemStack gift{*random.Pick(kinds), static_cast<int>(random.Integer(1, 8)), 0};
            expected[{gift.itemId, 0}] += gift.amount;
            items.Give(gift, None, true);
        }
        else if (deed == 1 && at.index == 0)
            uses.Drop(at);
        else if (deed == 2)
            uses.Consume(at);
        else if (deed == 3)
            items.Split(at);
        else if (deed == 4)
            items.Transfer(at, *random.Pick(containers));
        else if (deed == 5)
            player.Get<EquipmentService>().Equip(at);
        else if (deed == 6)
            player.Get<EquipmentService>().Unequip(ItemSpecificType::Hat, at);
        else if (deed == 7)
            items.SetCapacity(at.container, static_cast<int>(random.Integer(0, 6)));
        else if (deed == 8)
            player.NextFrame();
        else if (deed == 9)
        {
            const ItemStack* const stack = items.FindStack(at);
            const ItemStack before = stack ? *stack : ItemStack();
            if (items.Upgrade(at, {}))
            {
                --expected[{before.itemId, before.level}];
                ++expected[{before.itemId, before.level + 1}];
            }
        }
        else
            items.Move(at, slot());

        auto owned = count();
        for (const auto& [kind, amount] : expected)
            ASSERT_EQ(owned[kind], amount) << NameOf(kind.first) << " +" << kind.second << " after deed " << deed;
    }
    EXPECT_GT((count()[{ItemId::Wood, 0}]), 0) << "there has to be something to lose";
}
