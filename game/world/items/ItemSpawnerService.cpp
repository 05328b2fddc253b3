#include "game/world/items/ItemSpawnerService.hpp"

#include "engine/base/Log.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/scene/Templates.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/actors/WorldItem.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/loot/LootService.hpp"
#include "game/playerdata/record/InventoryData.hpp"

namespace
{
const TemplateName ItemTemplate{"world-item"};
} // namespace

void ItemSpawnerService::Construct()
{
    _events->Take<&ItemSpawnerService::OnSpawn>(this);
    _events->AddListener<&ItemSpawnerService::OnDropped>(this);
    _events->AddListener<&ItemSpawnerService::OnKilled>(this);
    _events->AddListener<&ItemSpawnerService::OnCaught>(this);
}

void ItemSpawnerService::Initialize()
{
    const ItemContainerType home[] = {ItemContainerType::Trunk};
    for (const ItemStack& left : std::exchange(_record->droppedItemStacks, {}))
        _items->Give(left, ItemTransactionReason::None, false, home);
}

// A tree may stand before rocks, and what falls into them is lost to the hero.
Vector2 ItemSpawnerService::FindPlace(Vector2 wanted) const
{
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    const PathGrid& ways = _paths->GetGrid();
    if (!hero || (ways.IsFree(wanted) && ways.AreConnected(wanted, hero->GetPosition())))
        return wanted;
    const PathGrid::Cell nearest = ways.FindReachable(wanted, ways.FindFree(hero->GetPosition()));
    return nearest == PathGrid::NoCell ? wanted : ways.GetMiddle(nearest);
}

WorldItem* ItemSpawnerService::Spawn(const SpawnItemEvent& wanted)
{
    if (!_items->GetInfo(wanted.itemId) || wanted.amount < 1 || !_templates->Has(ItemTemplate.name))
    {
        Log::Error("The item {} cannot lie in the world: it, or the template \"{}\", is missing.",
                   TextOf(wanted.itemId), ItemTemplate.name);
        return nullptr;
    }
    auto& item = _templates->Create<WorldItem>(ItemTemplate, nullptr, wanted.position);
    item.Appear(wanted, [this](Vector2 place) { return FindPlace(place); });
    return &item;
}

void ItemSpawnerService::OnDropped(const ItemDroppedEvent& event)
{
    const ItemStack stack{event.itemId, event.amount, event.level};
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    WorldItem* const item =
        hero ? Spawn({event.itemId, event.amount, event.level, hero->GetPosition(), event.reason}) : nullptr;
    if (!item)
        return _items->Give(stack, ItemTransactionReason::None, false);
    _record->droppedItemStacks.push_back(stack);
    item->amountChanged.Listen(*this, [this, item](int before) { ForgetDropped(item->GetStack(), before); });
}

void ItemSpawnerService::ForgetDropped(const ItemStack& now, int amountBefore)
{
    auto& dropped = _record->droppedItemStacks;
    const auto lying = std::ranges::find(dropped, ItemStack{now.itemId, amountBefore, now.level});
    if (lying == dropped.end())
        return;
    lying->amount = now.amount;
    if (lying->amount == 0)
        dropped.erase(lying);
}

// Cattle gives its loot when it is caught, all others when they are killed.
void ItemSpawnerService::OnKilled(const NonPlayerEntityKilledEvent& event)
{
    if (event.entity.GetEntityType() != EntityType::Cattle)
        SpawnLoot(event.entity, true);
}

void ItemSpawnerService::OnCaught(const CattleAttachedEvent& event)
{
    if (event.reason == CattleAttachReason::Trailhand)
        SpawnLoot(event.cattleEntity, false);
}

void ItemSpawnerService::SpawnLoot(const NonPlayerEntity& creature, bool isHopping)
{
    for (const ItemId item : _loot->Roll(creature.GetSettings().lootSettings))
        Spawn({.itemId = item, .position = creature.GetPosition(), .isHopping = isHopping});
}
