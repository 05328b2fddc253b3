// Items on their way: where they lie, and what is said when they come, go and are used. Each is said once the change
// is complete.
#pragma once

#include "engine/base/Geometry.hpp"
#include "game/contracts/Payment.hpp"

// clang-format off
#define ITEM_CONTAINER_TYPES(X) \
    X(None, 0) X(Saddlebag, 564019) X(Trunk, 330058) X(Mule, 127539) X(MulePremium, 168132)
DEFINE_IDS(ItemContainerType, ITEM_CONTAINER_TYPES);
// clang-format on

DEFINE_ENUM(ItemTransactionType, Assign, Remove, Stack, Move, Split, Transfer);
DEFINE_ENUM(ItemTransactionReason, None, Use, Claim, Buy, Sell);

// A place for one stack. Indexes count from 0.
struct ItemSlot
{
    ItemContainerType container = ItemContainerType::None;
    int index = 0;

    bool operator==(const ItemSlot&) const = default;
};

// Items were put into a slot.
struct ItemAssignedEvent
{
    ItemSlot slot;
    ItemId itemId;
    int amount; // there now
    int amountDelta;
    int level;
    ItemTransactionType type;
    ItemTransactionReason reason;
    bool isNew; // the player did not have them before
};

// Items were taken out of a slot.
struct ItemRemovedEvent
{
    ItemSlot slot;
    ItemId itemId;
    int removedAmount;
    int amount; // left there
    ItemTransactionType type;
    ItemTransactionReason reason;
};

struct ItemUpgradedEvent
{
    ItemSlot slot;
    ItemId itemId;
    int level; // the new one
    Cost paid;
};

// A stack was dropped. Whoever listens puts it into the world beside the hero, or gives it back.
struct ItemDroppedEvent
{
    ItemId itemId;
    int amount;
    int level;
    ItemSpawnReason reason;
};

// Asks for an item to lie in the level.
struct SpawnItemEvent
{
    ItemId itemId;
    int amount = 1;
    int level = 0;
    Vector2 position{};
    ItemSpawnReason reason = ItemSpawnReason::Default;
    bool isHopping = false;   // out of what it comes from
    bool isScattered = false; // lands somewhere around it
    bool isBelow = false;     // never behind it
};

// Eaten or drunk. What it does says its ConsumableRow.
struct ItemConsumedEvent
{
    ItemId itemId;
};

// Something came in and went straight on to the hero, whose slot for it was empty.
struct ItemAutoEquippedEvent
{
    ItemId itemId;
    int level;
    ItemTransactionReason reason;
    bool isNew;
};

struct ItemAddedToSaddlebagEvent
{
    ItemId itemId;
    int amount;      // that came in
    int totalAmount; // of this item there
    int totalItems;  // of all items there
    bool showNewItemFeedback;
};

// A container has other slots than before.
struct ItemContainerUpgradedEvent
{
    ItemContainerType container;
};

// Items did not fit anywhere. They are the player's all the same, and come as soon as there is room.
struct ItemsPendingEvent
{
    ItemId itemId;
    int amount;
};

// The hero put something on or took it off.
struct EquipmentChangedEvent
{
    bool isEquipped;
    ItemSpecificType slot;
    ItemId itemId;
    int level;
    bool isFirstEver; // the first that the player puts on
};

// Something worn was raised by a level.
struct EquipmentUpgradedEvent
{
    ItemSpecificType slot;
    ItemId itemId;
    int level; // the new one
    Cost paid;
};
