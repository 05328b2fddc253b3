#include "game/playerdata/equipment/EquipmentService.hpp"

#include "engine/base/Rounding.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/settings/NewPlayerSettings.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/playerdata/equipment/Gear.hpp"
#include "game/playerdata/record/InventoryData.hpp"
#include "game/playerdata/record/Lists.hpp"

void EquipmentService::Construct()
{
    _player->playerBegins.AddListener<&EquipmentService::GiveStartingEquipment>(this);
}

void EquipmentService::GiveStartingEquipment()
{
    PutOnStartingGear(*_config, _record->equipmentBySpecificType);
}

const ItemStack* EquipmentService::FindStack(ItemSpecificType slot) const
{
    const ItemStack* const stack = _record->equipmentBySpecificType.Find(slot);
    return stack && !stack->IsEmpty() ? stack : nullptr;
}

ItemInfo EquipmentService::GetInfo(ItemSpecificType slot) const
{
    const ItemStack* const stack = FindStack(slot);
    return stack ? _items->GetInfo(stack->itemId) : ItemInfo();
}

int EquipmentService::GetLevel(ItemSpecificType slot) const
{
    const ItemStack* const stack = FindStack(slot);
    return stack ? stack->level : 0;
}

std::span<const StatModifier> EquipmentService::GetStatModifiers(ItemSpecificType slot) const
{
    return GetInfo(slot).GetStatModifiers(GetLevel(slot));
}

bool EquipmentService::IsWorn(ItemId itemId) const
{
    return itemId != ItemId::None && std::ranges::any_of(_record->equipmentBySpecificType, [itemId](const auto& entry) {
               return entry.second.itemId == itemId;
           });
}

int EquipmentService::CountOwned(ItemId itemId) const
{
    return SaturateToInt(std::int64_t(_items->GetAmount(itemId)) + IsWorn(itemId));
}

bool EquipmentService::IsFreeFor(ItemId itemId) const
{
    const ItemInfo info = _items->GetInfo(itemId);
    if (!info.IsEquipment())
        return false;
    const ItemStack* const worn = FindStack(info.item->itemSpecificType);
    const std::vector<ItemId>& first = _config->newPlayerSettings.startGameEquipment;
    return !worn || (Contains(first, worn->itemId) && !Contains(first, itemId));
}

int EquipmentService::GetGearScore() const
{
    return ::GetGearScore(*_config, _record->equipmentBySpecificType);
}

ItemStack EquipmentService::TakeOff(ItemSpecificType slot)
{
    ItemStack worn = std::exchange(_record->equipmentBySpecificType[slot], {});
    worn.amount = std::min(worn.amount, 1); // whatever the record says
    if (!worn.IsEmpty())
        _events->Raise(EquipmentChangedEvent{false, slot, worn.itemId, worn.level, false});
    return worn;
}

void EquipmentService::PutOn(ItemSpecificType slot, const ItemStack& stack)
{
    EquipmentData& equipment = *_record;
    equipment.equipmentBySpecificType[slot] = stack;
    const bool isFirstEver = !std::exchange(equipment.wasItemEquipmentIntroduced, true);
    _events->Raise(EquipmentChangedEvent{true, slot, stack.itemId, stack.level, isFirstEver});
}

Refusal EquipmentService::CanEquip(const ItemSlot& from) const
{
    const ItemStack* const stack = _items->FindStack(from);
    if (!stack)
        return {RefusalReason::NotThere};
    return {_items->GetInfo(stack->itemId).IsEquipment() ? RefusalReason::None : RefusalReason::Unsuitable};
}

Refusal EquipmentService::Equip(const ItemSlot& from)
{
    if (const Refusal refusal = CanEquip(from); !refusal.IsOk())
        return Tell(*_events, refusal);
    const ItemStack* const stack = _items->FindStack(from);
    const ItemSpecificType slot = _items->GetInfo(stack->itemId).item->itemSpecificType;
    const ItemStack chosen{stack->itemId, 1, stack->level};
    _events->Together([&] {
        const ItemStack worn = TakeOff(slot);
        PutOn(slot, chosen);
        _items->TakeFrom(from, 1, ItemTransactionReason::None, ItemTransactionType::Move);
        if (!worn.IsEmpty())
            _items->GiveAt(from, worn);
    });
    return {};
}

bool EquipmentService::EquipIfFree(ItemId itemId, int level, ItemTransactionReason reason, bool isNew)
{
    if (!IsFreeFor(itemId))
        return false;
    _events->Together([&] {
        const ItemSpecificType slot = _items->GetInfo(itemId).item->itemSpecificType;
        const ItemContainerType home[] = {ItemContainerType::Trunk};
        const ItemStack worn = TakeOff(slot);
        PutOn(slot, {itemId, 1, level});
        _items->Give(worn, ItemTransactionReason::None, false, home);
        _events->Raise(ItemAutoEquippedEvent{itemId, level, reason, isNew});
    });
    return true;
}

Refusal EquipmentService::CanUnequip(ItemSpecificType slot, const ItemSlot& to) const
{
    if (!FindStack(slot))
        return {RefusalReason::NotThere};
    if (slot == ItemSpecificType::Hand)
        return {RefusalReason::Unsuitable};
    const auto stacks = _items->GetStacks(to.container);
    const bool isFree = to.index >= 0 && to.index < std::ssize(stacks) && !_items->FindStack(to);
    return {isFree ? RefusalReason::None : RefusalReason::NoRoom};
}

Refusal EquipmentService::Unequip(ItemSpecificType slot, const ItemSlot& to)
{
    if (const Refusal refusal = CanUnequip(slot, to); !refusal.IsOk())
        return Tell(*_events, refusal);
    _events->Together([&] { _items->GiveAt(to, TakeOff(slot)); });
    return {};
}

bool EquipmentService::Upgrade(ItemSpecificType slot, const Cost& paid)
{
    ItemStack* const stack = _record->equipmentBySpecificType.Find(slot);
    if (!stack || GetInfo(slot).IsTopLevel(stack->level))
        return false;
    ++stack->level;
    _events->Raise(EquipmentUpgradedEvent{slot, stack->itemId, stack->level, paid});
    return true;
}
