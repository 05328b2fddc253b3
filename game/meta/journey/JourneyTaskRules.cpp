#include "game/meta/journey/JourneyTaskRules.hpp"

#include "game/config/Config.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/Interaction.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/playerdata/record/WorldData.hpp"
#include "game/progression/LevelProgressionService.hpp"

namespace
{
using Action = PlayerTaskAction;
}

void JourneyTaskRules::Construct()
{
    for (const PlayerTaskRow& task : _config->playerTasks)
        _tasks[task.playerTaskAction].push_back(&task);
    ListenToWorld();
    ListenToGrowth();
    _events->AddListener<&JourneyTaskRules::OnItemAssigned>(this);
    _events->AddListener<&JourneyTaskRules::OnItemAutoEquipped>(this);
    _events->AddListener<&JourneyTaskRules::OnItemRemoved>(this);
}

std::span<const PlayerTaskRow* const> JourneyTaskRules::GetTasks(PlayerTaskAction action) const
{
    const auto* const tasks = _tasks.Find(action);
    return tasks ? std::span<const PlayerTaskRow* const>(*tasks) : std::span<const PlayerTaskRow* const>();
}

template <class Event, class Make>
void JourneyTaskRules::Count(Make make)
{
    _events->Listen<Event>(*this, [this, make](const Event& event) { _journey->Count(make(event)); });
}

template <class Event, class Make>
void JourneyTaskRules::Measure(Make make)
{
    _events->Listen<Event>(*this, [this, make](const Event& event) { _journey->Measure(make(event)); });
}

// --- what is counted

void JourneyTaskRules::ListenToWorld()
{
    Count<CaughtCattleEvent>([](const CaughtCattleEvent& event) {
        return TaskDeed{.action = Action::Catch, .biomeId = event.biomeId, .creature = event.nonPlayerEntityId};
    });
    Count<CattleCollectedEvent>([](const CattleCollectedEvent& event) {
        return TaskDeed{.action = Action::Deliver,
                        .amount = event.amount,
                        .biomeId = event.biomeId,
                        .creature = event.nonPlayerEntityId};
    });
    _events->Listen<NonPlayerEntityKilledEvent>(*this, [this](const NonPlayerEntityKilledEvent& event) {
        const EntityType type = event.entityType;
        if ((type == EntityType::Predator || type == EntityType::Enemy) && event.isByTrailhand)
            _journey->Count(
                {.action = Action::Hunt, .biomeId = event.entity.GetBiomeId(), .creature = event.entity.GetId()});
    });
    Count<ChestOpenedEvent>([](const ChestOpenedEvent& event) {
        return TaskDeed{.action = Action::OpenChest, .chestType = event.chestType};
    });
    Count<ItemConsumedEvent>(
        [](const ItemConsumedEvent& event) { return TaskDeed{.action = Action::ConsumeItem, .itemId = event.itemId}; });
    _events->Listen<GetCurrencyRewardEvent>(*this, [this](const GetCurrencyRewardEvent& event) {
        if (event.why.reason == RewardChangeReason::BountySignboard)
            _journey->Count({.action = Action::Trade, .biomeId = event.why.biomeId, .itemId = event.why.itemId});
    });
}

void JourneyTaskRules::CountItem(PlayerTaskAction action, ItemId item, int amount) const
{
    _journey->Count({.action = action, .amount = amount, .itemId = item});
}

void JourneyTaskRules::OnItemAssigned(const ItemAssignedEvent& event)
{
    if (event.reason == ItemTransactionReason::Claim)
        CountItem(Action::ClaimItem, event.itemId, event.amountDelta);
    if (event.reason == ItemTransactionReason::Buy)
        CountItem(Action::BuyItem, event.itemId, event.amountDelta);
    if (event.isNew)
        CountItem(Action::GetItem, event.itemId, event.amountDelta);
    if (event.slot.container == ItemContainerType::Trunk)
        CountItem(Action::DropItemAtTrunk, event.itemId, event.amountDelta);
    if (event.isNew || event.type == ItemTransactionType::Assign || event.type == ItemTransactionType::Remove)
        _journey->Measure(
            {.action = Action::OwnItem, .amount = _items->GetAmount(event.itemId), .itemId = event.itemId});
}

void JourneyTaskRules::OnItemAutoEquipped(const ItemAutoEquippedEvent& event)
{
    if (event.reason == ItemTransactionReason::Claim)
        CountItem(Action::ClaimItem, event.itemId, 1);
    if (event.isNew)
        CountItem(Action::GetItem, event.itemId, 1);
}

void JourneyTaskRules::OnItemRemoved(const ItemRemovedEvent& event)
{
    if (event.reason == ItemTransactionReason::Sell)
        CountItem(Action::SellItem, event.itemId, event.removedAmount);
    _journey->Measure({.action = Action::OwnItem, .amount = _items->GetAmount(event.itemId), .itemId = event.itemId});
}

// --- what is measured

void JourneyTaskRules::ListenToGrowth()
{
    Measure<BuildingUpgradedEvent>([](const BuildingUpgradedEvent& event) {
        return TaskDeed{.action = Action::BuildingLevel, .amount = event.level, .buildingId = event.buildingId};
    });
    Measure<HorseBoughtEvent>(
        [](const HorseBoughtEvent& event) { return TaskDeed{.action = Action::OwnHorse, .horseId = event.horseId}; });
    Measure<ProgressionLevelUpEvent>([](const ProgressionLevelUpEvent& event) {
        return TaskDeed{.action = Action::ProgressLevel, .amount = event.level, .levelLockType = event.levelLockType};
    });
    Measure<SkillLevelUpEvent>([](const SkillLevelUpEvent& event) {
        return TaskDeed{.action = Action::SkillUpgradeLevel, .amount = event.level, .skillId = event.skillId};
    });
    Measure<GameActionTriggeredEvent>([](const GameActionTriggeredEvent& event) {
        return TaskDeed{.action = Action::CompleteGameAction, .gameAction = event.gameActionId};
    });
    const auto gearScore = [this](const auto&) {
        return TaskDeed{.action = Action::ReachGearScore, .amount = _equipment->GetGearScore()};
    };
    Measure<EquipmentChangedEvent>(gearScore);
    Measure<EquipmentUpgradedEvent>(gearScore);
}

std::int64_t JourneyTaskRules::CountOwned(ItemId item) const
{
    return _equipment->IsWorn(item) ? 1 : _items->GetAmount(item);
}

std::int64_t JourneyTaskRules::MeasureNow(const PlayerTaskRow& task) const
{
    switch (task.playerTaskAction)
    {
    case Action::CompleteGameAction:
        return _actions->GetTimesTriggered(task.gameAction);
    case Action::OwnHorse:
        return Contains(_progression->boughtHorseIds, task.horseId);
    case Action::OwnItem:
        return task.itemIds.empty() ? 0 : CountOwned(task.itemIds.front());
    case Action::BuildingLevel:
        return _buildings->buildingsLevel.Get(task.buildingId);
    case Action::ProgressLevel:
        return _levels->FindCurrentLevel(task.levelLockType).value_or(0);
    case Action::SkillUpgradeLevel:
        return _progression->skillsLevels.Get(task.skillId);
    case Action::ReachGearScore:
        return _equipment->GetGearScore();
    default:
        return 0;
    }
}
