#include "game/playerdata/items/ItemUseService.hpp"

#include "engine/base/Rounding.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/playerdata/record/InventoryData.hpp"

// Nothing for an empty slot, or an item that the balance does not know (any more).
ItemInfo ItemUseService::GetInfo(const ItemSlot& slot) const
{
    const ItemStack* const stack = _items->FindStack(slot);
    return stack ? _items->GetInfo(stack->itemId) : ItemInfo();
}

Refusal ItemUseService::CanConsume(const ItemSlot& slot) const
{
    const ItemInfo info = GetInfo(slot);
    if (!info)
        return {RefusalReason::NotThere};
    return {info.item->itemType == ItemType::Consumable && info.consumable ? RefusalReason::None
                                                                           : RefusalReason::Unsuitable};
}

Refusal ItemUseService::Consume(const ItemSlot& slot)
{
    if (const Refusal refusal = CanConsume(slot); !refusal.IsOk())
        return Tell(*_events, refusal);
    const ItemId itemId = _items->FindStack(slot)->itemId;
    _events->Together([&] {
        _items->TakeFrom(slot, 1, ItemTransactionReason::None);
        _events->Raise(ItemConsumedEvent{itemId});
    });
    return {};
}

// Where nobody catches it, it would be gone.
Refusal ItemUseService::CanDrop(const ItemSlot& slot) const
{
    return {GetInfo(slot) && _events->IsHeard<ItemDroppedEvent>() ? RefusalReason::None : RefusalReason::NotThere};
}

Refusal ItemUseService::Drop(const ItemSlot& slot)
{
    if (const Refusal refusal = CanDrop(slot); !refusal.IsOk())
        return Tell(*_events, refusal);
    const ItemStack stack = *_items->FindStack(slot);
    _events->Together([&] {
        _items->TakeFrom(slot, stack.amount, ItemTransactionReason::None);
        _events->Raise(ItemDroppedEvent{stack.itemId, stack.amount, stack.level, ItemSpawnReason::InventoryDrop});
    });
    return {};
}

Refusal ItemUseService::CanDiscard(const ItemSlot& slot) const
{
    const ItemInfo info = GetInfo(slot);
    if (!info)
        return {RefusalReason::NotThere};
    if (!info.IsEquipment())
        return {};
    const ItemSpecificType type = info.item->itemSpecificType;
    const bool isWorn = !_record->equipmentBySpecificType.Get(type).IsEmpty();
    if (isWorn || _items->GetAmount(type) > _items->FindStack(slot)->amount)
        return {};
    return {RefusalReason::LastOfItsKind, "TOAST_CANT_DELETE_LAST_ITEM"};
}

Refusal ItemUseService::Discard(const ItemSlot& slot)
{
    if (const Refusal refusal = CanDiscard(slot); !refusal.IsOk())
        return Tell(*_events, refusal);
    _items->TakeFrom(slot, _items->FindStack(slot)->amount, ItemTransactionReason::None);
    return {};
}

Refusal ItemUseService::CanSell(const ItemSlot& slot) const
{
    const Refusal refusal = CanDiscard(slot);
    if (!refusal.IsOk())
        return refusal;
    const CurrencyAmount& price = GetInfo(slot).item->price;
    return {price.IsValid() && price.amount > 0 ? RefusalReason::None : RefusalReason::NotForSale};
}

Refusal ItemUseService::Sell(const ItemSlot& slot, RewardChangeReason reason)
{
    if (const Refusal refusal = CanSell(slot); !refusal.IsOk())
        return Tell(*_events, refusal);
    const ItemStack stack = *_items->FindStack(slot);
    const CurrencyAmount& price = GetInfo(slot).item->price;
    _events->Together([&] {
        _items->TakeFrom(slot, stack.amount, ItemTransactionReason::Sell);
        _currencies->Change({price.currency, SaturatingMultiply(price.amount, stack.amount)},
                            {reason, std::string(NameOf(stack.itemId)), stack.itemId});
    });
    return {};
}

Terms ItemUseService::GetTerms(const ItemAmount& items, const CurrencyAmount& price, ItemContainerType into,
                               RewardChangeReason reason) const
{
    const ItemId itemId = items.itemId;
    if (!price.IsValid() || price.amount <= 0 || !_items->GetInfo(itemId))
        return {.refusal = {RefusalReason::NotForSale}};
    if (_items->GetRoom(into, itemId) < items.amount)
        return {.refusal = {RefusalReason::NoRoom, ItemsService::GetFullText(into)}};
    return {.cost = {.price = price.Times(items.amount)}, .why = {reason, std::string(NameOf(itemId)), itemId}};
}

Refusal ItemUseService::CanBuy(ItemId itemId, const CurrencyAmount& price, ItemContainerType into) const
{
    return _payments->CanPay(GetTerms({itemId, 1}, price, into, {}));
}

Refusal ItemUseService::Buy(ItemId itemId, const CurrencyAmount& price, const ItemSlot& into, RewardChangeReason reason,
                            int amount)
{
    return _payments->Pay(
        *this, [=, this] { return GetTerms({itemId, amount}, price, into.container, reason); },
        [=, this](const Cost&) { _items->GiveAt(into, {itemId, amount, 0}, ItemTransactionReason::Buy, true); });
}
