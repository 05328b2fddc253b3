// What the player carries, stores and wears, and what waits for room.
#pragma once

#include "engine/base/OrderedMap.hpp"
#include "game/contracts/Items.hpp"
#include "game/contracts/ids/CreatureIds.hpp"
#include "game/playerdata/record/ItemStack.hpp"

#include <vector>

// Waits for room, and knows how the player came by it.
struct PendingItemStack : ItemStack
{
    ItemTransactionReason reason = ItemTransactionReason::None;
    bool isNew = true;

    static void Describe(Fields<PendingItemStack>& fields);
};

// One stack for each slot, so a list is as long as its container has slots.
struct InventoryData
{
    std::vector<ItemStack> saddlebagItemStacks;
    std::vector<ItemStack> trunkItemStacks;
    std::vector<ItemStack> muleItemStacks;
    std::vector<ItemStack> premiumMuleItemStacks;
    std::vector<NonPlayerEntityId> muleEntitiesToDeliver; // one for each animal on the mule's rope
    std::vector<PendingItemStack> pendingItemStacks;      // the player's own, as soon as there is room for them
    std::vector<ItemStack> droppedItemStacks;             // lie in the level; what he leaves there comes home

    // Null for None.
    std::vector<ItemStack>* FindItemStacks(ItemContainerType container);

    static void Describe(Fields<InventoryData>& fields);
};

struct EquipmentData
{
    OrderedMap<ItemSpecificType, ItemStack> equipmentBySpecificType;
    int paidSlotsBoughtAmount = 0; // of the saddlebag, for currency
    bool wasItemEquipmentIntroduced = false;
    bool wasItemUpgradeIntroduced = false;

    OrderedMap<ItemSpecificType, ItemId> equipment; // of older versions

    static void Describe(Fields<EquipmentData>& fields);
};
