// Raising tools, weapons and clothes by a level, for money, blueprints or both.
#pragma once

#include "engine/base/Owner.hpp"
#include "game/contracts/Items.hpp"
#include "game/playerdata/items/ItemInfo.hpp"
#include "game/playerdata/record/ItemStack.hpp"

class EquipmentService;
class IPaymentService;
class ItemsService;
struct EquipmentData;
struct InventoryData;

class ItemUpgradesService : public Owner
{
public:
    // Of the next level. Null at the last one.
    const ItemLevelRow* FindPrice(const ItemStack& stack) const;
    Refusal CanUpgrade(const ItemStack& stack) const;
    // Anything worn or in the saddlebag.
    bool CanUpgradeAny() const;

    Refusal Upgrade(const ItemSlot& slot);
    Refusal Upgrade(ItemSpecificType worn);

private:
    Terms GetTerms(const ItemStack* stack) const;
    template <class Where, class Place>
    Refusal UpgradeIn(Where& service, const Place& place);

    Needed<EquipmentData> _equipmentData;
    Needed<const InventoryData> _inventory;
    Needed<ItemsService> _items;
    Needed<EquipmentService> _equipment;
    Needed<IPaymentService> _payments;
};
