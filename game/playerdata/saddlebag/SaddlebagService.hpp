// The saddlebag and the trunk: how large they are, what comes into the saddlebag on the way, and what a tap on one of
// its slots does. Its first slots, the pocket, are always on the screen.
#pragma once

#include "engine/base/Owner.hpp"
#include "game/contracts/Items.hpp"
#include "game/playerdata/record/ItemStack.hpp"

class Config;
class EquipmentService;
class EventManager;
class IPaymentService;
class ItemUseService;
class ItemsService;
class RewardService;
struct EquipmentData;

class SaddlebagService : public Owner
{
public:
    void Construct();
    void Initialize();

    // Slots that were bought one by one stay, and those of the super saddlebag come on top.
    int GetCapacity() const;
    int GetPocketCapacity() const;
    // What the next slot costs, if there is one left to buy.
    Terms GetSlotTerms() const;
    Refusal BuySlot();

    // At least one of them.
    bool CanTake(const ItemStack& items) const;
    // What was picked up or made: equipment goes straight on to the hero if its slot is free. Returns how many are left
    // over.
    [[nodiscard]] int Add(ItemStack items, ItemTransactionReason reason, bool isNew);
    // Eats it, puts it on or else drops it.
    void Use(int slotIndex);

private:
    void ApplyCapacity();

    Needed<EquipmentData> _record;
    Needed<const Config> _config;
    Needed<ItemsService> _items;
    Needed<ItemUseService> _uses;
    Needed<EquipmentService> _equipment;
    Needed<RewardService> _rewards;
    Needed<IPaymentService> _payments;
    Needed<EventManager> _events;
};
