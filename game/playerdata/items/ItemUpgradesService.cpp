#include "game/playerdata/items/ItemUpgradesService.hpp"

#include "game/config/rows/ItemRows.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/record/InventoryData.hpp"

const ItemLevelRow* ItemUpgradesService::FindPrice(const ItemStack& stack) const
{
    const ItemInfo info = _items->GetInfo(stack.itemId);
    return info.IsTopLevel(stack.level) ? nullptr : info.FindLevel(stack.level);
}

Terms ItemUpgradesService::GetTerms(const ItemStack* stack) const
{
    if (!stack || stack->IsEmpty())
        return {.refusal = {RefusalReason::NotThere}};
    if (stack->amount > 1)
        return {.refusal = {RefusalReason::Unsuitable}};
    const ItemLevelRow* const row = FindPrice(*stack);
    if (!row)
        return {.refusal = {RefusalReason::TopLevel, "ITEM_INFO_POPUP_MAX_LEVEL_BUTTON"}};
    return {.cost = {.price = row->currencyPrice, .abstractReward = row->abstractRewardPrice},
            .why = {RewardChangeReason::ItemUpgrade,
                    std::string(NameOf(stack->itemId)) + "_Upgrade_" + std::to_string(stack->level), stack->itemId}};
}

Refusal ItemUpgradesService::CanUpgrade(const ItemStack& stack) const
{
    return _payments->CanPay(GetTerms(&stack));
}

bool ItemUpgradesService::CanUpgradeAny() const
{
    const auto canUpgrade = [this](const ItemStack& stack) {
        return CanUpgrade(stack).IsOk();
    };
    return std::ranges::any_of(_equipmentData->equipmentBySpecificType,
                               [&](const auto& entry) { return canUpgrade(entry.second); }) ||
           std::ranges::any_of(_inventory->saddlebagItemStacks, canUpgrade);
}

template <class Where, class Place>
Refusal ItemUpgradesService::UpgradeIn(Where& service, const Place& place)
{
    return _payments->Pay(
        *this, [this, &service, place] { return GetTerms(service.FindStack(place)); },
        [this, &service, place](const Cost& paid) {
            _equipmentData->wasItemUpgradeIntroduced = true;
            service.Upgrade(place, paid);
        });
}

Refusal ItemUpgradesService::Upgrade(const ItemSlot& slot)
{
    return UpgradeIn(*_items, slot);
}

Refusal ItemUpgradesService::Upgrade(ItemSpecificType worn)
{
    return UpgradeIn(*_equipment, worn);
}
