// What the hero wears and wields: one item for each slot, with its upgrades.
#pragma once

#include "game/playerdata/items/ItemsService.hpp"

class Config;
class IPlayerDataService;
struct EquipmentData;

class EquipmentService : public Owner
{
public:
    void Construct();

    // Null if the slot is empty.
    const ItemStack* FindStack(ItemSpecificType slot) const;
    // Without an item if the slot is empty.
    ItemInfo GetInfo(ItemSpecificType slot) const;
    // 0 for an empty slot, and for an item as it comes.
    int GetLevel(ItemSpecificType slot) const;
    std::span<const StatModifier> GetStatModifiers(ItemSpecificType slot) const;
    bool IsWorn(ItemId itemId) const;
    // In all his bags, and on him.
    int CountOwned(ItemId itemId) const;
    // It is something to wear, and its slot is empty, or holds what he came in.
    bool IsFreeFor(ItemId itemId) const;
    // Of all that is worn together.
    int GetGearScore() const;

    // Puts on one of the items in that slot; what was worn takes its place.
    Refusal CanEquip(const ItemSlot& from) const;
    Refusal Equip(const ItemSlot& from);
    // Puts on something that lies nowhere yet; what he came in goes into the trunk. False if it is nothing to wear, or
    // its slot is taken.
    bool EquipIfFree(ItemId itemId, int level, ItemTransactionReason reason, bool isNew);
    // Into that slot, which must be free. His bare hand stays where it is.
    Refusal CanUnequip(ItemSpecificType slot, const ItemSlot& to) const;
    Refusal Unequip(ItemSpecificType slot, const ItemSlot& to);
    // The caller has seen to the price.
    bool Upgrade(ItemSpecificType slot, const Cost& paid);

private:
    void GiveStartingEquipment();
    ItemStack TakeOff(ItemSpecificType slot);
    void PutOn(ItemSpecificType slot, const ItemStack& stack);

    Needed<IPlayerDataService> _player;
    Needed<EquipmentData> _record;
    Needed<const Config> _config;
    Needed<ItemsService> _items;
    Needed<EventManager> _events;
};
