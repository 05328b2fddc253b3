#include "game/playerdata/items/ItemUpgradesService.hpp"

#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"

namespace
{
RewardCollection PriceOf(const ItemLevelRow& level)
{
    return {{level.currencyPrice}, {}, {level.abstractRewardPrice}};
}
} // namespace

void ItemUpgradesService::Construct(IPlayerDataService& record, ItemsService& items, EquipmentService& equipment,
                                    RewardService& rewards, EventManager& events)
{
    _record = &record;
    _items = &items;
    _equipment = &equipment;
    _rewards = &rewards;
    _events = &events;
}

const ItemLevelRow* ItemUpgradesService::FindPrice(const ItemStack& stack) const
{
    const ItemInfo info = _items->GetInfo(stack.itemId);
    return info.IsTopLevel(stack.level) ? nullptr : info.FindLevel(stack.level);
}

bool ItemUpgradesService::CanUpgrade(const ItemStack& stack) const
{
    const ItemLevelRow* const price = FindPrice(stack);
    return price && _rewards->FindMissing(PriceOf(*price)).IsEmpty();
}

bool ItemUpgradesService::CanUpgradeAny() const
{
    const auto canUpgrade = [this](const ItemStack& stack) {
        return CanUpgrade(stack);
    };
    const PlayerData& record = _record->GetPlayerData();
    return std::ranges::any_of(record.equipmentData.equipmentBySpecificType,
                               [&](const auto& entry) { return canUpgrade(entry.second); }) ||
           std::ranges::any_of(record.inventoryData.saddlebagItemStacks, canUpgrade);
}

template <class Where>
bool ItemUpgradesService::Upgrade(const ItemStack* stack, Where& service, const auto& place)
{
    const ItemLevelRow* const price = stack && stack->amount == 1 ? FindPrice(*stack) : nullptr;
    if (!price)
        return false;
    const RewardChange why{RewardChangeReason::ItemUpgrade, std::string(NameOf(stack->itemId)), stack->itemId};
    return _events->Together([&] {
        return _rewards->Pay(PriceOf(*price), why) &&
               service.Upgrade(place, Payment{.costType = CostType::CurrencyAndAbstractReward,
                                              .price = price->currencyPrice,
                                              .abstractReward = price->abstractRewardPrice});
    });
}

bool ItemUpgradesService::Upgrade(const ItemSlot& slot)
{
    return Upgrade(_items->FindStack(slot), *_items, slot);
}

bool ItemUpgradesService::Upgrade(ItemSpecificType worn)
{
    return Upgrade(_equipment->FindStack(worn), *_equipment, worn);
}
