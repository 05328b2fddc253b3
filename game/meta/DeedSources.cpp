#include "game/meta/DeedSources.hpp"

#include "game/actors/GameLevel.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/IRewardedVideos.hpp"
#include "game/contracts/Interaction.hpp"
#include "game/contracts/Items.hpp"
#include "game/contracts/Journey.hpp"
#include "game/contracts/Levels.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/Purchases.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/contracts/SpecialLevels.hpp"
#include "game/contracts/StatusEffects.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/playerdata/record/ShopData.hpp"
#include "game/playerdata/record/WorldData.hpp"
#include "game/progression/BuildingUpgrades.hpp"

namespace
{
using Action = GameActionType;
using Task = PlayerTaskAction;

bool IsHunted(const NonPlayerEntityKilledEvent& event)
{
    return event.entityType == EntityType::Enemy || event.entityType == EntityType::Predator;
}

Deed CountItems(Task task, ItemId item, std::int64_t amount)
{
    return {.task = task, .about = item, .amount = amount};
}
} // namespace

void DeedSources::Initialize()
{
    ListenToJourney();
    ListenToLevels();
    ListenToCreatures();
    ListenToHome();
    ListenToHero();
    ListenToMoney();
    ListenToItems();
    ListenToGear();
}

void DeedSources::ListenToJourney()
{
    On<HintTutorialStepCompletedEvent>([](const auto& event) {
        return Deed{.gameAction = Action::TutorialStepCompleted,
                    .about = NameOf(event.hintTutorialStep),
                    .total = event.tutorialStepOrderIndex + 1};
    });
    On<PlayerJourneyMissionCompletedEvent>([](const auto& event) {
        return Deed{.gameAction = Action::JourneyMissionCompleted,
                    .about = event.journeyMissionId,
                    .total = event.journeyMissionsCompleted + 1};
    });
    On<DialogFinishedEvent>([this](const auto& event) {
        return Deed{.gameAction = Action::DialogFinished,
                    .about = event.dialogId,
                    .total = std::ssize(_progression->dialogsSeen)};
    });
    On<RewardedVideoSeenEvent>([](const auto&) { return Deed{.gameAction = Action::RewardedVideoSeen}; });
    On<GameActionTriggeredEvent>(
        [](const auto& event) { return Deed{.task = Task::CompleteGameAction, .about = event.gameActionId}; });
}

void DeedSources::ListenToLevels()
{
    On<GameLevelLoadedEvent>([this](const auto& event) {
        const std::string& name = event.gameLevel.GetLevelName();
        const int times = ++_progression->levelLoadedTimes[name];
        return Deed{.gameAction = Action::LevelLoaded, .about = name, .value = times};
    });
    On<GameActionTriggerEnterEvent>([](const auto& event) {
        return Deed{.gameAction = Action::GameActionTriggerEnter, .about = NameOf(event.gameActionTriggerId)};
    });
    On<ChestOpenedEvent>([](const auto& event) {
        return Deed{.gameAction = Action::ChestOpened, .task = Task::OpenChest, .about = event.chestType};
    });
    On<PredatorCaveFinishedEvent>([](const auto& event) {
        return event.result == SpecialAreaLevelResult::EnemiesDefeated
                   ? Deed{.gameAction = Action::CaveDefeated, .about = event.predatorCaveId}
                   : Deed();
    });
    On<StatusEffectThresholdStateChangedEvent>([](const auto& event) {
        return event.isOverThreshold
                   ? Deed{.gameAction = Action::StatusEffectThresholdReached, .about = NameOf(event.statusEffect)}
                   : Deed();
    });
}

void DeedSources::ListenToCreatures()
{
    On<CaughtCattleEvent>([](const auto& event) {
        return Deed{.gameAction = Action::CattleCaught,
                    .task = Task::Catch,
                    .about = event.nonPlayerEntityId,
                    .biomeId = event.biomeId};
    });
    On<CattleCollectedEvent>([](const auto& event) {
        return Deed{
            .task = Task::Deliver, .about = event.nonPlayerEntityId, .biomeId = event.biomeId, .amount = event.amount};
    });
    On<TrailhandKilledEvent>([](const auto& event) {
        const auto* const killer = dynamic_cast<const NonPlayerEntity*>(FindDoer(event.source.Get()));
        return killer ? Deed{.gameAction = Action::KilledByEnemy, .about = killer->GetId()} : Deed();
    });
    // Missions count what the hero kills himself.
    On<NonPlayerEntityKilledEvent>([](const auto& event) {
        return IsHunted(event) ? Deed{.gameAction = Action::EnemyKilled,
                                      .task = event.isByTrailhand ? std::optional(Task::Hunt) : std::nullopt,
                                      .about = event.entity.GetId(),
                                      .biomeId = event.entity.GetBiomeId()}
                               : Deed();
    });
    On<NonPlayerEntityKilledEvent>([](const auto& event) {
        return IsHunted(event) ? Deed{.gameAction = Action::EnemyKilled,
                                      .about = NameOf(event.entityType),
                                      .isForNamedRowsOnly = true}
                               : Deed();
    });
    On<RequestPopupEvent>([this](const auto& event) {
        const auto* const defeated = std::any_cast<BossDefeatedPopupPayload>(&event.payload);
        return defeated ? Deed{.gameAction = Action::BossDefeated,
                               .about = defeated->bossEntityId,
                               .total = std::ssize(_adventure->completedBiomeBosses)}
                        : Deed();
    });
}

void DeedSources::ListenToHome()
{
    // Missions ask for its level, game actions for how often it was raised: some buildings begin higher up.
    On<BuildingUpgradedEvent>([](const auto& event) {
        return Deed{.task = Task::BuildingLevel, .about = event.buildingId, .value = event.level};
    });
    On<BuildingUpgradedEvent>([this](const auto& event) {
        return Deed{.gameAction = Action::BuildingUpgraded,
                    .about = event.buildingId,
                    .value = event.level - GetFirstBuildingLevel(*_config, event.buildingId),
                    .total = CountBuildingUpgrades(*_config, *_buildings)};
    });
    On<CurrencyPassiveFarmingClaimedEvent>([](const auto& event) {
        return Deed{.gameAction = Action::CurrencyPassiveFarmingClaimed, .about = event.farmId};
    });
    On<CraftingRecipeClaimedEvent>([](const auto& event) {
        return Deed{.gameAction = Action::ItemCrafted,
                    .about = event.itemId,
                    .amount = event.amountClaimed,
                    .value = event.amountClaimed};
    });
}

void DeedSources::ListenToHero()
{
    On<SkillLevelUpEvent>([this](const auto& event) {
        return Deed{.gameAction = Action::SkillUpgraded,
                    .task = Task::SkillUpgradeLevel,
                    .about = event.skillId,
                    .value = event.level,
                    .total = _progression->GetTotalSkillUpgrades()};
    });
    On<SkillLevelUpEvent>([this](const auto& event) {
        const std::int64_t upgrades = _progression->GetTotalSkillUpgrades(_config->GetSkills(event.skillsPopupTab));
        return Deed{.gameAction = Action::SkillUpgraded,
                    .about = NameOf(event.skillsPopupTab),
                    .value = upgrades,
                    .isForNamedRowsOnly = true};
    });
    On<ProgressionLevelUpEvent>([](const auto& event) {
        return Deed{.task = Task::ProgressLevel, .about = event.levelLockType, .value = event.level};
    });
    On<HorseBoughtEvent>([](const auto& event) { return Deed{.task = Task::OwnHorse, .about = event.horseId}; });
}

void DeedSources::ListenToMoney()
{
    On<CurrencyChangedEvent>([](const auto& event) {
        return event.why.reason == RewardChangeReason::BountySignboard ? Deed{.gameAction = Action::TramperTraded}
                                                                       : Deed();
    });
    On<GetCurrencyRewardEvent>([](const auto& event) {
        return event.why.reason == RewardChangeReason::BountySignboard
                   ? Deed{.task = Task::Trade, .about = event.why.itemId, .biomeId = event.why.biomeId}
                   : Deed();
    });
    On<CurrencyChangedEvent>([](const auto& event) {
        return Deed{.gameAction = Action::CurrencyEarned,
                    .about = NameOf(event.currency),
                    .amount = event.GetDelta(),
                    .value = event.GetDelta(),
                    .total = event.newAmount};
    });
    On<AbstractRewardAmountChangedEvent>([](const auto& event) {
        return event.GetDelta() > 0
                   ? Deed{.gameAction = Action::AbstractRewardAcquired, .about = NameOf(event.abstractRewardId)}
                   : Deed();
    });
    On<PurchaseCompletedEvent>([this](const auto& event) {
        return Deed{.gameAction = Action::PurchaseCompleted,
                    .about = NameOf(event.purchaseId),
                    .value = _purchases->CountPurchases(event.purchaseId),
                    .total = _purchases->CountAllPurchases()};
    });
}

void DeedSources::ListenToItems()
{
    On<ItemAddedToSaddlebagEvent>([](const auto& event) {
        return Deed{.gameAction = Action::ItemAddedToSaddlebag,
                    .about = event.itemId,
                    .amount = event.amount,
                    .value = event.totalAmount,
                    .total = event.totalItems};
    });
    On<SpawnItemEvent>([](const auto& event) {
        return event.reason == ItemSpawnReason::ItemSourceLoot ? Deed{.gameAction = Action::MaterialGathered,
                                                                      .about = event.itemId,
                                                                      .amount = event.amount,
                                                                      .value = event.amount}
                                                               : Deed();
    });
    On<ItemConsumedEvent>([](const auto& event) { return CountItems(Task::ConsumeItem, event.itemId, 1); });

    const auto assigned = [this](Task task, auto isIt) {
        On<ItemAssignedEvent>([=](const ItemAssignedEvent& event) {
            return isIt(event) ? CountItems(task, event.itemId, event.amountDelta) : Deed();
        });
    };
    assigned(Task::ClaimItem, [](const auto& event) { return event.reason == ItemTransactionReason::Claim; });
    assigned(Task::BuyItem, [](const auto& event) { return event.reason == ItemTransactionReason::Buy; });
    assigned(Task::GetItem, [](const auto& event) { return event.isNew; });
    assigned(Task::DropItemAtTrunk, [](const auto& event) { return event.slot.container == ItemContainerType::Trunk; });
    On<ItemRemovedEvent>([](const auto& event) {
        return event.reason == ItemTransactionReason::Sell
                   ? CountItems(Task::SellItem, event.itemId, event.removedAmount)
                   : Deed();
    });

    const auto owned = [this](ItemId item) {
        return Deed{.task = Task::OwnItem, .about = item, .value = _equipment->CountOwned(item)};
    };
    On<ItemAssignedEvent>([=](const auto& event) {
        const bool isOther = event.isNew || event.type == ItemTransactionType::Assign ||
                             event.type == ItemTransactionType::Remove; // than before, and not elsewhere
        return isOther ? owned(event.itemId) : Deed();
    });
    On<ItemRemovedEvent>([=](const auto& event) { return owned(event.itemId); });
    On<ItemAutoEquippedEvent>([=](const auto& event) { return owned(event.itemId); });
}

void DeedSources::ListenToGear()
{
    On<ItemAutoEquippedEvent>([](const auto& event) {
        return event.reason == ItemTransactionReason::Claim ? CountItems(Task::ClaimItem, event.itemId, 1) : Deed();
    });
    On<ItemAutoEquippedEvent>(
        [](const auto& event) { return event.isNew ? CountItems(Task::GetItem, event.itemId, 1) : Deed(); });
    On<EquipmentChangedEvent>([this](const auto& event) {
        const int score = _equipment->GetGearScore();
        return Deed{.gameAction = event.isEquipped ? Action::GearScoreReached : Action::None,
                    .task = Task::ReachGearScore,
                    .value = score,
                    .total = score};
    });
    On<EquipmentUpgradedEvent>(
        [this](const auto&) { return Deed{.task = Task::ReachGearScore, .value = _equipment->GetGearScore()}; });
    const auto upgraded = [this](const auto& event) {
        const ItemRow* const item = _config->items.Find(event.itemId);
        return Deed{.gameAction = Action::ItemUpgraded,
                    .about = item ? NameOf(item->itemType) : std::string_view(),
                    .value = event.level};
    };
    On<ItemUpgradedEvent>(upgraded);
    On<EquipmentUpgradedEvent>(upgraded);
}
