// Which event moves which kind of task, and where a task that measures what is begins.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/OrderedMap.hpp"
#include "game/meta/journey/TaskDeed.hpp"

#include <span>

class Config;
class EquipmentService;
class IGameActionsService;
class ItemsService;
class LevelProgressionService;
class PlayerJourneyService;
struct BuildingsData;
struct ItemAssignedEvent;
struct ItemAutoEquippedEvent;
struct ItemRemovedEvent;
struct ProgressionData;

class JourneyTaskRules : public Owner
{
public:
    void Construct();

    std::span<const PlayerTaskRow* const> GetTasks(PlayerTaskAction action) const;
    // 0 for what is counted instead.
    std::int64_t MeasureNow(const PlayerTaskRow& task) const;

private:
    void ListenToWorld();
    void ListenToGrowth();
    void OnItemAssigned(const ItemAssignedEvent& event);
    void OnItemAutoEquipped(const ItemAutoEquippedEvent& event);
    void OnItemRemoved(const ItemRemovedEvent& event);
    void CountItem(PlayerTaskAction action, ItemId item, int amount) const;
    std::int64_t CountOwned(ItemId item) const;

    // `make` says as what the event counts.
    template <class Event, class Make>
    void Count(Make make);
    template <class Event, class Make>
    void Measure(Make make);

    Needed<const Config> _config;
    Needed<const BuildingsData> _buildings;
    Needed<const ProgressionData> _progression;
    Needed<ItemsService> _items;
    Needed<EquipmentService> _equipment;
    Needed<LevelProgressionService> _levels;
    Needed<IGameActionsService> _actions;
    Needed<PlayerJourneyService> _journey;
    Needed<EventManager> _events;
    OrderedMap<PlayerTaskAction, std::vector<const PlayerTaskRow*>> _tasks;
};
