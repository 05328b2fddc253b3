#include "game/playerdata/saddlebag/SaddlebagService.hpp"

#include "engine/base/LogOnce.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/settings/SaddlebagSettings.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/items/ItemUseService.hpp"
#include "game/playerdata/record/InventoryData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"

void SaddlebagService::Construct()
{
    _rewards->granted[AbstractRewardId::SuperSaddlebag].AddListener<&SaddlebagService::ApplyCapacity>(this);
}

// The trunk first: it takes in what a smaller saddlebag can no longer hold.
void SaddlebagService::Initialize()
{
    _items->SetCapacity(ItemContainerType::Trunk, _config->saddlebagSettings.defaultTrunkSlots);
    _items->SetCapacity(ItemContainerType::Saddlebag, GetCapacity());
    for (const ItemContainerType container : {ItemContainerType::Saddlebag, ItemContainerType::Trunk})
        for (const ItemStack& stack : _items->GetStacks(container))
            if (!stack.IsEmpty() && !_items->GetInfo(stack.itemId))
                Log::WarningOnce("The balance does not know the item {} any more. The player's stay where they are.",
                                 TextOf(stack.itemId));
}

int SaddlebagService::GetCapacity() const
{
    const SaddlebagSettings& settings = _config->saddlebagSettings;
    return settings.saddlebagSlots + _record->paidSlotsBoughtAmount +
           (_rewards->Has(AbstractRewardId::SuperSaddlebag) ? settings.saddlebagPremiumOfferSlots : 0);
}

int SaddlebagService::GetPocketCapacity() const
{
    return _config->saddlebagSettings.pocketSlots;
}

Terms SaddlebagService::GetSlotTerms() const
{
    const auto& prices = _config->saddlebagSettings.saddlebagPaidSlotsCosts;
    const int bought = _record->paidSlotsBoughtAmount;
    if (bought >= std::ssize(prices))
        return {.refusal = {RefusalReason::NotForSale, "TOAST_INVENTORY_FULL_EXTRA_SLOTS_BOUGHT"}};
    return {.cost = {.price = prices[static_cast<std::size_t>(bought)]},
            .why = {RewardChangeReason::BuySaddlebagSlots, std::to_string(bought)}};
}

Refusal SaddlebagService::BuySlot()
{
    return _payments->Pay(
        *this, [this] { return GetSlotTerms(); },
        [this](const Cost&) {
            ++_record->paidSlotsBoughtAmount;
            ApplyCapacity();
        });
}

void SaddlebagService::ApplyCapacity()
{
    _events->Together([&] {
        _items->SetCapacity(ItemContainerType::Saddlebag, GetCapacity());
        _events->Raise(ItemContainerUpgradedEvent{ItemContainerType::Saddlebag});
    });
}

bool SaddlebagService::CanTake(const ItemStack& items) const
{
    return _items->GetRoom(ItemContainerType::Saddlebag, items.itemId, items.level) > 0 ||
           _equipment->IsFreeFor(items.itemId);
}

int SaddlebagService::Add(ItemStack items, ItemTransactionReason reason, bool isNew)
{
    const ItemInfo info = _items->GetInfo(items.itemId);
    if (!info || items.amount < 1)
        return items.amount;
    return _events->Together([&] {
        if (_equipment->EquipIfFree(items.itemId, items.level, reason, isNew))
            --items.amount;
        constexpr ItemContainerType Saddlebag[] = {ItemContainerType::Saddlebag};
        const int left = _items->Add(items, Saddlebag, reason, isNew);
        if (left < items.amount)
        {
            int all = 0;
            for (const ItemStack& stack : _items->GetStacks(ItemContainerType::Saddlebag))
                all += stack.amount;
            _events->Raise(ItemAddedToSaddlebagEvent{items.itemId, items.amount - left,
                                                     _items->GetAmount(ItemContainerType::Saddlebag, items.itemId), all,
                                                     info.item->showNewFeedback});
        }
        return left;
    });
}

void SaddlebagService::Use(int slotIndex)
{
    const ItemSlot slot{ItemContainerType::Saddlebag, slotIndex};
    if (_uses->CanConsume(slot).IsOk())
        _uses->Consume(slot);
    else if (_equipment->CanEquip(slot).IsOk())
        _equipment->Equip(slot);
    else
        _uses->Drop(slot);
}
