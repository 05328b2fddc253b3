#include "game/analytics/AnalyticsCounters.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Rounding.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/Country.hpp"
#include "game/contracts/Crafting.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/HeroDeeds.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/Interaction.hpp"
#include "game/contracts/ItemSources.hpp"
#include "game/contracts/Items.hpp"
#include "game/contracts/Journey.hpp"
#include "game/contracts/Levels.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/Purchases.hpp"
#include "game/meta/daily/DailyTasksService.hpp"
#include "game/meta/journey/PlayerTaskInfo.hpp"
#include "game/playerdata/loot/PopResourcesService.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/shop/adverts/AdsService.hpp"
#include "game/shop/purchases/PurchaseService.hpp"
#include "game/world/companions/CompanionEntity.hpp"

namespace
{
using Reason = RewardChangeReason;
using Counter = AnalyticsCounter;

struct MoneyCounter
{
    Reason reason;
    Counter counter; // of coins; the other soft currencies have theirs in the same order
};

constexpr MoneyCounter Gains[] = {
    {Reason::Initialization, Counter::CoinsGainedInitialOverall},
    {Reason::BuriedChest, Counter::CoinsGainedForTreasuresOverall},
    {Reason::BountySignboard, Counter::CoinsGainedForBountyTradesOverall},
    {Reason::CollectCattle, Counter::CoinsGainedForCattleCollectionOverall},
    {Reason::TrailhandLevelUp, Counter::CoinsGainedForLevelUpOverall},
    {Reason::CompletePlayerJourneyTask, Counter::CoinsGainedForTasksOverall},
    {Reason::VendorStore, Counter::CoinsGainedForVendorTradeOverall},
    {Reason::PopResources, Counter::CoinsGainedAdsPopResourcesOverall},
    {Reason::PopResources, Counter::CoinsGainedForAdsOverall},
    {Reason::SnakeOilSeller, Counter::CoinsGainedForAdsOverall},
    {Reason::BossDefeated, Counter::CoinsGainedBossRewardOverall},
    {Reason::OfflineIncomeManual, Counter::CoinsGainedForYardsOverall},
    {Reason::OfflineIncomePopup, Counter::CoinsGainedOfflineIncome},
    {Reason::Offer, Counter::CoinsGainedOfferPurchaseOverall},
    {Reason::ShopOffer, Counter::CoinsGainedOfferPurchaseOverall},
    {Reason::LuckySpinner, Counter::CoinsGainedForSpinnerOverall},
    {Reason::DailyRewardChest, Counter::CoinsGainedDailyRewardChest},
    {Reason::ShopCurrencyPackFree, Counter::CoinsGainedFreePackShopOverall},
    {Reason::ShopCurrencyPackPaidGems, Counter::CoinsGainedGemsPackShopOverall},
};

constexpr MoneyCounter Spends[] = {
    {Reason::VendorStore, Counter::CoinsSpentForVendorTradeOverall},
    {Reason::SkipMaterialProduction, Counter::CoinsSpentForSkipProductionOverall},
    {Reason::BuySaddlebagSlots, Counter::CoinsSpentForSaddlebagOverall},
    {Reason::PredatorCaveEntrance, Counter::CoinsSpentCaveEntranceOverall},
    {Reason::LackOfResources, Counter::CoinsSpentResourcesLackOverall},
    {Reason::BuyHorse, Counter::CoinsSpentHorseOverall},
    {Reason::SkillLevelUp, Counter::CoinsSpentTrailhandSkillOverall},
    {Reason::BuildingUpgrade, Counter::CoinsSpentForBuildingUpgradeOverall},
    {Reason::ItemUpgrade, Counter::CoinsSpentItemUpgradeOverall},
};

struct MoneyTotals
{
    Currency currency;
    Counter gained, spent;
    Counter last; // of its own counters by reason
};
constexpr MoneyTotals Totals[] = {
    {Currency::Coins, Counter::CoinsGainedOverall, Counter::CoinsSpentOverall, Counter::CoinsSpentItemUpgradeOverall},
    {Currency::Special, Counter::Currency1GainedOverall, Counter::Currency1SpentOverall,
     Counter::Currency1SpentTrailhandSkillOverall},
    {Currency::Special2, Counter::Currency2GainedOverall, Counter::Currency2SpentOverall,
     Counter::Currency2SpentTrailhandSkillOverall},
    {Currency::HardCurrency, Counter::HardCurrencyGainedOverall, Counter::HardCurrencySpentOverall,
     Counter::HardCurrencyGainedOverall}, // it has none
};

struct BlueprintCounter
{
    AbstractRewardId reward;
    Counter gained, used;
};
constexpr BlueprintCounter Blueprints[] = {
    {AbstractRewardId::BlueprintWeapon, Counter::BlueprintsWeaponGained, Counter::BlueprintsWeaponUsed},
    {AbstractRewardId::BlueprintJacket, Counter::BlueprintsJacketGained, Counter::BlueprintsJacketUsed},
    {AbstractRewardId::BlueprintBoots, Counter::BlueprintsBootsGained, Counter::BlueprintsBootsUsed},
    {AbstractRewardId::BlueprintHat, Counter::BlueprintsHatGained, Counter::BlueprintsHatUsed},
    {AbstractRewardId::BlueprintTool, Counter::BlueprintsToolGained, Counter::BlueprintsToolUsed},
};

constexpr std::pair<ItemId, Counter> MapPieces[] = {
    {ItemId::MapFragmentPrairies, Counter::PrairiesMapPiecesCollected},
    {ItemId::MapFragmentMountains, Counter::MountainsMapPiecesCollected},
    {ItemId::MapFragmentDesert, Counter::DesertMapPiecesCollected},
};

constexpr std::pair<PopupId, Counter> Screens[] = {
    {PopupId::Workshop, Counter::BlacksmithInteractionsOverall},
    {PopupId::VendorStore, Counter::VendorInteractionsOverall},
    {PopupId::Inventory, Counter::TrunkInteractionsOverall},
    {PopupId::Notebook, Counter::NotebookInteractionsOverall},
    {PopupId::Equipment, Counter::SaddlebagInteractionsOverall},
};

constexpr std::pair<ExperienceReason, Counter> Experience[] = {
    {ExperienceReason::CatchCattle, Counter::ExperienceGainedCaughtCattleOverall},
    {ExperienceReason::KillPredator, Counter::ExperienceGainedKilledEnemiesOverall},
    {ExperienceReason::KillEnemy, Counter::ExperienceGainedKilledEnemiesOverall},
    {ExperienceReason::CompletePlayerJourneyTask, Counter::ExperienceGainedForTasksOverall},
    {ExperienceReason::GatherItem, Counter::ExperienceGainedForMiningOverall},
};

// The three that real money buys: what the player gets, the offer that sells it, how often he saw one, and whether he
// has it.
struct PremiumGood
{
    AbstractRewardId reward;
    OfferId offer;
    Counter seen;
    bool AnalyticsData::* isPurchased;
};
constexpr PremiumGood PremiumGoods[] = {
    {AbstractRewardId::HellStallion, OfferId::SuperHorseOffer, Counter::horseOfferSeen,
     &AnalyticsData::isHorsePurchased},
    {AbstractRewardId::SuperSaddlebag, OfferId::SuperSaddlebagOffer, Counter::saddlebagOfferSeen,
     &AnalyticsData::isSaddlebagPurchased},
    {AbstractRewardId::SuperMule, OfferId::SuperMuleOffer, Counter::muleOfferSeen, &AnalyticsData::isMulePurchased},
};

auto IsTrade(BiomeId biome, ItemId item)
{
    return [=](const BountySignboardPlayerData& trade) {
        return trade.biomeId == biome && trade.itemId == item;
    };
}

// The counter that stands where `ofCoins` does, among those of that currency; nothing if it has none.
std::optional<Counter> CounterOf(const MoneyTotals& totals, Counter ofCoins)
{
    const int place =
        static_cast<int>(totals.gained) + static_cast<int>(ofCoins) - static_cast<int>(Counter::CoinsGainedOverall);
    return place <= static_cast<int>(totals.last) ? std::optional(static_cast<Counter>(place)) : std::nullopt;
}
} // namespace

void AnalyticsCounters::Construct()
{
    CountHero();
    CountCreatures();
    CountMoney();
    CountTrades();
    CountRewards();
    CountItems();
    CountScreens();
    CountOffers();
    CountAdverts();
    CountExperience();
    CountJourney();
}

void AnalyticsCounters::Tick()
{
    if (_isAutoLootActive)
        _record->timeSpentWithAutoLoot += static_cast<double>(_clocks->GetDelta(Clock::Game));
}

void AnalyticsCounters::Add(AnalyticsCounter counter, std::int64_t amount) const
{
    std::int64_t& count = (*_record)[counter];
    count = SaturatingAdd(count, amount);
}

void AnalyticsCounters::CountHero()
{
    Count<TrailhandKilledEvent>(Counter::DeathsOverall);
    Count<GameLevelLoadedEvent>(Counter::TravelsOverall);
    Count<MapOpenedEvent>(Counter::MapCheckedOverall);
    Count<SprintPerformedEvent>(Counter::SprintUsedOverall);
    Count<CraftingFinishedEvent>(Counter::ItemsCraftedOverall);
    Count<ItemSourceGatheringFinishedEvent>(Counter::MiningsCompletedOverall);
    _events->Listen<CompanionSpawnedEvent>(*this, [this](const CompanionSpawnedEvent& event) {
        _record->isMuleUnlocked |= event.companionId == CompanionId::Mule;
    });
    _events->Listen<AutoLootStateChangedEvent>(
        *this, [this](const AutoLootStateChangedEvent& event) { _isAutoLootActive = event.isActive; });
}

void AnalyticsCounters::CountCreatures()
{
    _events->Listen<CattleCollectedEvent>(
        *this, [this](const CattleCollectedEvent& event) { Add(Counter::CattleCapturedOverall, event.amount); });
    _events->Listen<NonPlayerEntityKilledEvent>(*this, [this](const NonPlayerEntityKilledEvent& event) {
        if (event.isByTrailhand && IsAmong(event.entityType, EntityType::Enemy | EntityType::Predator))
            Add(Counter::EnemiesKilledOverall);
    });
}

void AnalyticsCounters::CountMoney()
{
    _events->Listen<CurrencyChangedEvent>(*this, [this](const CurrencyChangedEvent& event) {
        const std::int64_t delta = event.GetDelta();
        const bool isGain = delta > 0;
        if (event.why.reason == Reason::VendorStore)
            Add(isGain ? Counter::VendorSalesOverall : Counter::VendorPurchasesOverall);
        const auto totals = std::ranges::find(Totals, event.currency, &MoneyTotals::currency);
        if (totals == std::end(Totals))
            return;
        Add(isGain ? totals->gained : totals->spent, std::abs(delta));
        for (const MoneyCounter& known : isGain ? std::span<const MoneyCounter>(Gains) : std::span(Spends))
            if (const auto counter = CounterOf(*totals, known.counter); known.reason == event.why.reason && counter)
                Add(*counter, std::abs(delta));
    });
}

void AnalyticsCounters::CountTrades()
{
    _events->Listen<CurrencyChangedEvent>(*this, [this](const CurrencyChangedEvent& event) {
        if (event.why.reason != Reason::BountySignboard || event.GetDelta() < 0)
            return;
        Add(Counter::MapTradesCompleted);
        if (event.why.itemId == ItemId::None)
            return;
        auto& trades = _record->bountySignboardPlayerDataList;
        auto known = std::ranges::find_if(trades, IsTrade(event.why.biomeId, event.why.itemId));
        if (known == trades.end())
            known = trades.insert(known, {event.why.biomeId, event.why.itemId});
        ++known->totalTrades;
    });
}

int AnalyticsCounters::GetBountySignboardTrades(BiomeId biome, ItemId item) const
{
    const auto& trades = _record->bountySignboardPlayerDataList;
    const auto known = std::ranges::find_if(trades, IsTrade(biome, item));
    return known == trades.end() ? 0 : known->totalTrades;
}

bool AnalyticsCounters::IsBlueprint(AbstractRewardId reward)
{
    return std::ranges::find(Blueprints, reward, &BlueprintCounter::reward) != std::end(Blueprints);
}

void AnalyticsCounters::CountRewards()
{
    _events->Listen<AbstractRewardAmountChangedEvent>(*this, [this](const AbstractRewardAmountChangedEvent& event) {
        const std::int64_t delta = event.GetDelta();
        if (const auto blueprint = std::ranges::find(Blueprints, event.abstractRewardId, &BlueprintCounter::reward);
            blueprint != std::end(Blueprints))
        {
            Add(delta > 0 ? Counter::BlueprintsTotalGained : Counter::BlueprintsTotalUsed, std::abs(delta));
            Add(delta > 0 ? blueprint->gained : blueprint->used, std::abs(delta));
        }
        for (const PremiumGood& good : PremiumGoods)
            _record->*good.isPurchased |= delta > 0 && event.abstractRewardId == good.reward;
    });
}

void AnalyticsCounters::CountItems()
{
    Count<ChestOpenedEvent>(Counter::ChestsOpenedOverall);
    Count<ItemConsumedEvent>(Counter::FoodConsumedOverall);
    Count<ItemUpgradedEvent>(Counter::TotalItemUpgradesDone);
    Count<EquipmentUpgradedEvent>(Counter::TotalItemUpgradesDone);
    _events->Listen<ItemAssignedEvent>(*this, [this](const ItemAssignedEvent& event) {
        for (const auto& [item, counter] : MapPieces)
            if (event.isNew && event.itemId == item)
                Add(counter);
    });
    _events->Listen<ItemRemovedEvent>(*this, [this](const ItemRemovedEvent& event) {
        if (event.itemId == ItemId::MasterKey && event.reason == ItemTransactionReason::Use)
            Add(Counter::KeysUsedOverall);
    });
}

void AnalyticsCounters::CountScreens()
{
    _events->Listen<PopupShowEvent>(*this, [this](const PopupShowEvent& event) {
        for (const auto& [popup, counter] : Screens)
            if (event.popupId == popup)
                Add(counter);
    });
}

void AnalyticsCounters::CountOffers()
{
    _events->Listen<OfferShowEvent>(*this, [this](const OfferShowEvent& event) {
        for (const PremiumGood& good : PremiumGoods)
            if (event.offerId == good.offer)
                Add(good.seen);
    });
    _events->Listen<ShopOfferShowEvent>(*this, [this](const ShopOfferShowEvent& event) {
        if (const ShopOfferRow* const offer = _config->shopOffers.Find(event.offerId))
            for (const AbstractRewardAmount& reward : offer->abstractRewards)
                for (const PremiumGood& good : PremiumGoods)
                    if (reward.abstractRewardId == good.reward)
                        Add(good.seen);
    });
    _events->Listen<OfferPurchaseCompletedEvent>(*this, [this](const OfferPurchaseCompletedEvent& event) {
        for (const PremiumGood& good : PremiumGoods)
            if (event.offerId == good.offer && _purchases->FindProduct(event.purchaseId))
                _record->*good.isPurchased = true;
    });
}

void AnalyticsCounters::CountAdverts()
{
    Count<PopResourcesIconAppearedEvent>(Counter::AdsIconSeen);
    _events->Listen<RewardedVideoEndedEvent>(*this, [this](const RewardedVideoEndedEvent& event) {
        if (event.wasSuccessful)
            Add(Counter::AdsWatched);
    });
    _events->Listen<InterstitialEndedEvent>(*this, [this](const InterstitialEndedEvent& event) {
        if (event.wasSuccessful)
            Add(Counter::InterstitialsWatched);
    });
}

void AnalyticsCounters::CountExperience()
{
    _events->Listen<ExperienceChangedEvent>(*this, [this](const ExperienceChangedEvent& event) {
        Add(Counter::ExperienceGainedOverall, event.GetDelta());
        for (const auto& [reason, counter] : Experience)
            if (event.reason == reason)
                Add(counter, event.GetDelta());
    });
}

void AnalyticsCounters::CountJourney()
{
    Count<DailyTaskCompletedEvent>(Counter::DailyTasksCompleted);
    Count<DailyTasksMilestoneClaimed>(Counter::DailyChestCollected);
    const auto countTask = [this](const PlayerTaskInfo* task) {
        if (task && task->IsComplete())
            Add(Counter::MissionTasksCompletedOverall);
    };
    _events->Listen<PlayerJourneyMissionChangedEvent>(
        *this, [=](const PlayerJourneyMissionChangedEvent& event) { countTask(event.playerTaskInfo); });
    _events->Listen<PlayerTaskProgressEvent>(
        *this, [=](const PlayerTaskProgressEvent& event) { countTask(&event.playerTaskInfo); });
    _events->Listen<DialogFinishedEvent>(
        *this, [this](const DialogFinishedEvent& event) { AddOnce(_record->watchedDialogs, event.dialogId); });
}
