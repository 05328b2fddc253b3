// Puts items into the level: loot of creatures, chests and sources, and what the player drops. The record keeps what
// he dropped for as long as it lies there.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Items.hpp"

class GameplayManagementService;
class ItemsService;
class LootService;
class NonPlayerEntity;
class PathFinder;
class Templates;
class WorldItem;
struct CattleAttachedEvent;
struct InventoryData;
struct ItemStack;
struct NonPlayerEntityKilledEvent;

class ItemSpawnerService : public Owner
{
public:
    void Construct();
    // What the player dropped in an earlier level, or before the game ended, and left there, is in his trunk.
    void Initialize();

    // Null, and a word in the log, if the item or its template is unknown.
    WorldItem* Spawn(const SpawnItemEvent& wanted);

private:
    Vector2 FindPlace(Vector2 wanted) const;
    void OnSpawn(const SpawnItemEvent& event) { Spawn(event); }
    void OnDropped(const ItemDroppedEvent& event);
    void ForgetDropped(const ItemStack& now, int amountBefore);
    void OnKilled(const NonPlayerEntityKilledEvent& event);
    void OnCaught(const CattleAttachedEvent& event);
    void SpawnLoot(const NonPlayerEntity& creature, bool isHopping);

    Needed<EventManager> _events;
    Needed<Templates> _templates;
    Needed<ItemsService> _items;
    Needed<InventoryData> _record;
    Needed<LootService> _loot;
    Needed<GameplayManagementService> _gameplay;
    Needed<const PathFinder> _paths;
};
