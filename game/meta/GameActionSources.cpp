#include "game/meta/GameActionSources.hpp"

#include "game/actors/GameLevel.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/Home.hpp"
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
using Type = GameActionType;
}

void GameActionSources::Initialize()
{
    ListenToJourney();
    ListenToLevels();
    ListenToCreatures();
    ListenToHome();
    ListenToMoney();
    ListenToItems();
}

void GameActionSources::ListenToJourney()
{
    Count<HintTutorialStepCompletedEvent>([](const HintTutorialStepCompletedEvent& event) {
        return GameDeed{
            .type = Type::TutorialStepCompleted,
            .id = NameOf(event.hintTutorialStep),
            .total = event.tutorialStepOrderIndex + 1,
        };
    });
    Count<PlayerJourneyMissionCompletedEvent>([](const PlayerJourneyMissionCompletedEvent& event) {
        return GameDeed{
            .type = Type::JourneyMissionCompleted,
            .id = event.journeyMissionId,
            .total = event.journeyMissionsCompleted + 1,
        };
    });
    Count<DialogFinishedEvent>([this](const DialogFinishedEvent& event) {
        const auto& seen = _progression->dialogsSeen;
        return GameDeed{
            .type = Type::DialogFinished, .id = event.dialogId, .total = static_cast<std::int64_t>(seen.size())};
    });
    Count<RewardedVideoSeenEvent>(
        [](const RewardedVideoSeenEvent&) { return GameDeed{.type = Type::RewardedVideoSeen}; });
}

void GameActionSources::ListenToLevels()
{
    Count<GameLevelLoadedEvent>([this](const GameLevelLoadedEvent& event) {
        const std::string& name = event.gameLevel.GetLevelName();
        const int times = ++_progression->levelLoadedTimes[name];
        return GameDeed{.type = Type::LevelLoaded, .id = name, .value = times};
    });
    Count<GameActionTriggerEnterEvent>([](const GameActionTriggerEnterEvent& event) {
        return GameDeed{.type = Type::GameActionTriggerEnter, .id = NameOf(event.gameActionTriggerId)};
    });
    Count<ChestOpenedEvent>([](const ChestOpenedEvent& event) {
        return GameDeed{.type = Type::ChestOpened, .id = NameOf(event.chestType)};
    });
    _events->Listen<PredatorCaveFinishedEvent>(*this, [this](const PredatorCaveFinishedEvent& event) {
        if (event.result == SpecialAreaLevelResult::EnemiesDefeated)
            _actions->CheckDefinedGameAction({.type = Type::CaveDefeated, .id = event.predatorCaveId});
    });
    _events->Listen<StatusEffectThresholdStateChangedEvent>(
        *this, [this](const StatusEffectThresholdStateChangedEvent& event) {
            if (event.isOverThreshold)
                _actions->CheckDefinedGameAction(
                    {.type = Type::StatusEffectThresholdReached, .id = NameOf(event.statusEffect)});
        });
}

void GameActionSources::ListenToCreatures()
{
    Count<CaughtCattleEvent>([](const CaughtCattleEvent& event) {
        return GameDeed{.type = Type::CattleCaught, .id = NameOf(event.nonPlayerEntityId)};
    });
    _events->Listen<TrailhandKilledEvent>(*this, [this](const TrailhandKilledEvent& event) {
        if (const auto* const killer = dynamic_cast<const NonPlayerEntity*>(FindDoer(event.source.Get())))
            _actions->CheckDefinedGameAction({.type = Type::KilledByEnemy, .id = NameOf(killer->GetId())});
    });
    // Rows that name nothing are asked with the creature, so that none counts it twice.
    _events->Listen<NonPlayerEntityKilledEvent>(*this, [this](const NonPlayerEntityKilledEvent& event) {
        const EntityType type = event.entityType;
        if (type != EntityType::Enemy && type != EntityType::Predator)
            return;
        _actions->CheckDefinedGameAction({.type = Type::EnemyKilled, .id = NameOf(event.entity.GetId())});
        _actions->CheckDefinedGameAction({.type = Type::EnemyKilled, .id = NameOf(type), .isForNamedRowsOnly = true});
    });
    _events->Listen<RequestPopupEvent>(*this, [this](const RequestPopupEvent& event) {
        const auto* const defeated = std::any_cast<BossDefeatedPopupPayload>(&event.payload);
        if (event.popupId != PopupId::BossDefeated || !defeated)
            return;
        const auto& bosses = _adventure->completedBiomeBosses;
        _actions->CheckDefinedGameAction({.type = Type::BossDefeated,
                                          .id = NameOf(defeated->bossEntityId),
                                          .total = static_cast<std::int64_t>(bosses.size())});
    });
}

void GameActionSources::ListenToHome()
{
    Count<BuildingUpgradedEvent>([this](const BuildingUpgradedEvent& event) {
        return GameDeed{
            .type = Type::BuildingUpgraded,
            .id = NameOf(event.buildingId),
            .value = event.level - GetFirstBuildingLevel(*_config, event.buildingId),
            .total = CountBuildingUpgrades(*_config, *_buildings),
        };
    });
    Count<CurrencyPassiveFarmingClaimedEvent>([](const CurrencyPassiveFarmingClaimedEvent& event) {
        return GameDeed{.type = Type::CurrencyPassiveFarmingClaimed, .id = event.farmId};
    });
    Count<CraftingRecipeClaimedEvent>([](const CraftingRecipeClaimedEvent& event) {
        return GameDeed{.type = Type::ItemCrafted,
                        .id = NameOf(event.itemId),
                        .value = event.amountClaimed,
                        .delta = event.amountClaimed};
    });
    _events->Listen<SkillLevelUpEvent>(*this, [this](const SkillLevelUpEvent& event) {
        const ProgressionData& record = *_progression;
        _actions->CheckDefinedGameAction({.type = Type::SkillUpgraded,
                                          .id = NameOf(event.skillId),
                                          .value = event.level,
                                          .total = record.GetTotalSkillUpgrades()});
        _actions->CheckDefinedGameAction(
            {.type = Type::SkillUpgraded,
             .id = NameOf(event.skillsPopupTab),
             .value = record.GetTotalSkillUpgrades(_config->GetSkills(event.skillsPopupTab)),
             .isForNamedRowsOnly = true});
    });
}

void GameActionSources::ListenToMoney()
{
    _events->Listen<CurrencyChangedEvent>(*this, [this](const CurrencyChangedEvent& event) {
        if (event.why.reason == RewardChangeReason::BountySignboard)
            _actions->CheckDefinedGameAction({.type = Type::TramperTraded});
        _actions->CheckDefinedGameAction({.type = Type::CurrencyEarned,
                                          .id = NameOf(event.currency),
                                          .value = event.GetDelta(),
                                          .total = event.newAmount,
                                          .delta = event.GetDelta()});
    });
    _events->Listen<AbstractRewardAmountChangedEvent>(*this, [this](const AbstractRewardAmountChangedEvent& event) {
        if (event.GetDelta() > 0)
            _actions->CheckDefinedGameAction(
                {.type = Type::AbstractRewardAcquired, .id = NameOf(event.abstractRewardId)});
    });
    Count<PurchaseCompletedEvent>([this](const PurchaseCompletedEvent& event) {
        const PurchaseData& record = *_purchases;
        return GameDeed{
            .type = Type::PurchaseCompleted,
            .id = NameOf(event.purchaseId),
            .value = record.CountPurchases(event.purchaseId),
            .total = record.CountAllPurchases(),
        };
    });
}

void GameActionSources::ListenToItems()
{
    Count<ItemAddedToSaddlebagEvent>([](const ItemAddedToSaddlebagEvent& event) {
        return GameDeed{.type = Type::ItemAddedToSaddlebag,
                        .id = NameOf(event.itemId),
                        .value = event.totalAmount,
                        .total = event.totalItems,
                        .delta = event.amount};
    });
    _events->Listen<SpawnItemEvent>(*this, [this](const SpawnItemEvent& event) {
        if (event.reason == ItemSpawnReason::ItemSourceLoot)
            _actions->CheckDefinedGameAction({.type = Type::MaterialGathered,
                                              .id = NameOf(event.itemId),
                                              .value = event.amount,
                                              .delta = event.amount});
    });
    _events->Listen<EquipmentChangedEvent>(*this, [this](const EquipmentChangedEvent& event) {
        if (event.isEquipped)
            _actions->CheckDefinedGameAction({.type = Type::GearScoreReached, .total = _equipment->GetGearScore()});
    });
    const auto countUpgrade = [this](const auto& event) {
        const ItemRow* const item = _config->items.Find(event.itemId);
        return GameDeed{
            .type = Type::ItemUpgraded, .id = item ? NameOf(item->itemType) : std::string_view(), .value = event.level};
    };
    Count<ItemUpgradedEvent>(countUpgrade);
    Count<EquipmentUpgradedEvent>(countUpgrade);
}
