// What the hero's two mules carry: items, in as many slots as the saddlebag has, and cattle on their way to a yard. All
// of it is in the record, so it outlives the level.
#pragma once

#include "engine/base/Signal.hpp"
#include "game/contracts/Items.hpp"
#include "game/contracts/ids/CreatureIds.hpp"

class Config;
class EventManager;
class IGameActionsService;
class ItemsService;
class RewardService;
class SaddlebagService;
struct GameActionTriggeredEvent;
struct InventoryData;

class MuleService : public Owner
{
public:
    void Construct();

    static ItemContainerType GetContainer(CompanionId mule);
    bool IsUnlocked(CompanionId mule) const;
    // One can come at once.
    Signal<CompanionId> unlocked;

    // When a mule has come: it gets its slots, and what goes to the trunk by itself does.
    void SetUp(CompanionId mule);

    // Cattle that a mule has taken over, an entry for each animal. What is still on the way when the level ends is paid
    // for in the next one.
    void AddCattle(NonPlayerEntityId kind);
    void RemoveCattle(NonPlayerEntityId kind);

private:
    void OnContainerUpgraded(const ItemContainerUpgradedEvent& event);
    void OnGameAction(const GameActionTriggeredEvent& event);

    Needed<EventManager> _events;
    Needed<InventoryData> _record;
    Needed<const Config> _config;
    Needed<ItemsService> _items;
    Needed<SaddlebagService> _saddlebag;
    Needed<IGameActionsService> _actions;
    Needed<RewardService> _rewards;
};
