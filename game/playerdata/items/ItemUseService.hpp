// What the player does with an item: eats it, drops it, throws it away, sells it, buys another.
//
// Each is refused with false and changes nothing if the slot is empty, or the balance does not know the item.
#pragma once

#include "game/contracts/Rewards.hpp"
#include "game/playerdata/items/ItemsService.hpp"

class IPlayerCurrencyService;

class ItemUseService : public Owner
{
public:
    void Construct(IPlayerDataService& record, ItemsService& items, IPlayerCurrencyService& currencies,
                   EventManager& events);

    // One of them, if it is something to eat or drink.
    bool Consume(const ItemSlot& slot);
    // The whole stack, into the world.
    bool Drop(const ItemSlot& slot);

    // The player keeps at least one of each kind of equipment, worn or not.
    bool CanPartWith(const ItemSlot& slot) const;
    // The whole stack is gone for good. The player is told if he must keep it.
    bool Discard(const ItemSlot& slot);
    bool Sell(const ItemSlot& slot, RewardChangeReason reason);

    // One of them. If the money is lacking, the player may buy that first and then gets the item after all. Without a
    // price it is not for sale.
    bool Buy(ItemId itemId, const CurrencyAmount& price, ItemContainerType into, RewardChangeReason reason);

private:
    bool TellIfLast(const ItemSlot& slot) const;

    IPlayerDataService* _record = nullptr;
    ItemsService* _items = nullptr;
    IPlayerCurrencyService* _currencies = nullptr;
    EventManager* _events = nullptr;
};
