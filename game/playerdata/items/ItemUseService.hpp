// What the player does with an item: eats it, drops it, throws it away, sells it, buys another.
#pragma once

#include "game/playerdata/items/ItemsService.hpp"

class IPaymentService;
class IPlayerCurrencyService;
struct EquipmentData;

class ItemUseService : public Owner
{
public:
    // One of them, if it is something to eat or drink.
    Refusal CanConsume(const ItemSlot& slot) const;
    Refusal Consume(const ItemSlot& slot);

    // The whole stack, into the world.
    Refusal CanDrop(const ItemSlot& slot) const;
    Refusal Drop(const ItemSlot& slot);

    // The whole stack, for good. The player keeps at least one of each kind of equipment, worn or not.
    Refusal CanDiscard(const ItemSlot& slot) const;
    Refusal Discard(const ItemSlot& slot);
    Refusal CanSell(const ItemSlot& slot) const;
    Refusal Sell(const ItemSlot& slot, RewardChangeReason reason);

    // One of them, into that slot if it is free, else wherever there is room in its container. Without a price it is
    // not for sale.
    Refusal CanBuy(ItemId itemId, const CurrencyAmount& price, ItemContainerType into) const;
    // The price is that of one.
    Refusal Buy(ItemId itemId, const CurrencyAmount& price, const ItemSlot& into, RewardChangeReason reason,
                int amount = 1);

private:
    ItemInfo GetInfo(const ItemSlot& slot) const;
    Terms GetTerms(const ItemAmount& items, const CurrencyAmount& price, ItemContainerType into,
                   RewardChangeReason reason) const;

    Needed<const EquipmentData> _record;
    Needed<ItemsService> _items;
    Needed<IPlayerCurrencyService> _currencies;
    Needed<IPaymentService> _payments;
    Needed<EventManager> _events;
};
