// Raising tools, weapons and clothes by a level, for money, blueprints or both.
#pragma once

#include "game/contracts/Items.hpp"
#include "game/contracts/Rewards.hpp"
#include "game/playerdata/items/ItemInfo.hpp"
#include "game/playerdata/record/ItemStack.hpp"

class EquipmentService;
class EventManager;
class IPlayerDataService;
class ItemsService;
class RewardService;

class ItemUpgradesService
{
public:
    void Construct(IPlayerDataService& record, ItemsService& items, EquipmentService& equipment, RewardService& rewards,
                   EventManager& events);

    // Of the next level. Null at the last one.
    const ItemLevelRow* FindPrice(const ItemStack& stack) const;
    // There is a next level, and the player can pay for it.
    bool CanUpgrade(const ItemStack& stack) const;
    // Anything worn or in the saddlebag.
    bool CanUpgradeAny() const;

    // Pays and raises the level, or does neither.
    bool Upgrade(const ItemSlot& slot);
    bool Upgrade(ItemSpecificType worn);

private:
    template <class Where>
    bool Upgrade(const ItemStack* stack, Where& service, const auto& place);

    IPlayerDataService* _record = nullptr;
    ItemsService* _items = nullptr;
    EquipmentService* _equipment = nullptr;
    RewardService* _rewards = nullptr;
    EventManager* _events = nullptr;
};
