#include "game/playerdata/items/ItemUseService.hpp"

#include "engine/base/Rounding.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "game/playerdata/record/PlayerData.hpp"

void ItemUseService::Construct(IPlayerDataService& record, ItemsService& items, IPlayerCurrencyService& currencies,
                               EventManager& events)
{
    _record = &record;
    _items = &items;
    _currencies = &currencies;
    _events = &events;
}

bool ItemUseService::Consume(const ItemSlot& slot)
{
    const ItemStack* const stack = _items->FindStack(slot);
    const ItemInfo info = stack ? _items->GetInfo(stack->itemId) : ItemInfo();
    if (!info || info.item->itemType != ItemType::Consumable || !info.consumable)
        return false;
    _events->Together([&] {
        _items->TakeFrom(slot, 1, ItemTransactionReason::None);
        _events->Raise(ItemConsumedEvent{info.item->itemId});
    });
    return true;
}

bool ItemUseService::Drop(const ItemSlot& slot)
{
    const ItemStack* const found = _items->FindStack(slot);
    // Where nobody catches it, it would be gone.
    if (!found || !_items->GetInfo(found->itemId) || !_events->IsHeard<ItemDroppedEvent>())
        return false;
    const ItemStack stack = *found;
    _events->Together([&] {
        _items->TakeFrom(slot, stack.amount, ItemTransactionReason::None);
        _events->Raise(ItemDroppedEvent{stack.itemId, stack.amount, stack.level, ItemSpawnReason::InventoryDrop});
    });
    return true;
}

bool ItemUseService::CanPartWith(const ItemSlot& slot) const
{
    const ItemStack* const stack = _items->FindStack(slot);
    const ItemInfo info = stack ? _items->GetInfo(stack->itemId) : ItemInfo();
    if (!info.IsEquipment())
        return info.item != nullptr;
    const ItemSpecificType type = info.item->itemSpecificType;
    const bool isWorn = !_record->GetPlayerData().equipmentData.equipmentBySpecificType.Get(type).IsEmpty();
    return isWorn || _items->GetAmount(type) > stack->amount;
}

bool ItemUseService::TellIfLast(const ItemSlot& slot) const
{
    if (CanPartWith(slot))
        return false;
    if (_items->FindStack(slot))
        _events->Raise(ShowToastMessageEvent{"TOAST_CANT_DELETE_LAST_ITEM"});
    return true;
}

bool ItemUseService::Discard(const ItemSlot& slot)
{
    return !TellIfLast(slot) && _items->TakeFrom(slot, _items->FindStack(slot)->amount, ItemTransactionReason::None);
}

bool ItemUseService::Sell(const ItemSlot& slot, RewardChangeReason reason)
{
    if (TellIfLast(slot))
        return false;
    const ItemStack stack = *_items->FindStack(slot);
    const CurrencyAmount& price = _items->GetInfo(stack.itemId).item->price;
    if (!price.IsValid() || price.amount <= 0)
        return false;
    _events->Together([&] {
        _items->TakeFrom(slot, stack.amount, ItemTransactionReason::Sell);
        _currencies->Change({price.currency, SaturatingMultiply(price.amount, stack.amount)},
                            {reason, std::string(NameOf(stack.itemId)), stack.itemId});
    });
    return true;
}

bool ItemUseService::Buy(ItemId itemId, const CurrencyAmount& price, ItemContainerType into, RewardChangeReason reason)
{
    if (!price.IsValid() || price.amount <= 0 || !_items->GetInfo(itemId))
        return false;
    if (_items->GetRoom(into, itemId) == 0)
    {
        _events->Raise(ShowToastMessageEvent{ItemsService::GetFullText(into)});
        return false;
    }
    const RewardChange why{reason, std::string(NameOf(itemId)), itemId};
    return _events->Together([&] {
        if (_currencies->Spend(price, why))
        {
            _items->Give({itemId, 1, 0}, ItemTransactionReason::Buy, true, std::span(&into, 1));
            return true;
        }
        if (price.currency == Currency::HardCurrency)
            _events->Raise(RequestPopupEvent(PopupId::NotEnoughHardCurrency, NotEnoughHardCurrencyPayload{}));
        else
            _events->Raise(
                RequestPopupEvent(PopupId::LackOfResources,
                                  LackOfResourcesPayload{{_currencies->FindMissing(std::span(&price, 1)), {}, {}},
                                                         why,
                                                         [this, life = GetLife(), itemId, price, into, reason] {
                                                             if (!life.expired())
                                                                 Buy(itemId, price, into, reason);
                                                         }}));
        return false;
    });
}
