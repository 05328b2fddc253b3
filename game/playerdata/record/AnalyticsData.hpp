// Lifetime counts of what the player earns, spends and does. They only grow.
//
//     record.analyticsData[AnalyticsCounter::ChestsOpenedOverall] += 1;
#pragma once

#include "engine/base/EnumNames.hpp"
#include "game/contracts/ids/ItemIds.hpp"
#include "game/contracts/ids/WorldIds.hpp"

#include <array>

template <class Record>
class Fields;

// clang-format off
#define SOFT_CURRENCY_COUNTERS(X, Name) \
    X(Name##GainedOverall) X(Name##GainedInitialOverall) X(Name##GainedForTreasuresOverall) \
    X(Name##GainedForBountyTradesOverall) X(Name##GainedForCattleCollectionOverall) X(Name##GainedForLevelUpOverall) \
    X(Name##GainedForTasksOverall) X(Name##GainedForVendorTradeOverall) X(Name##GainedForAdsOverall) \
    X(Name##GainedAdsPopResourcesOverall) X(Name##GainedBossRewardOverall) X(Name##GainedForYardsOverall) \
    X(Name##GainedOfflineIncome) X(Name##GainedOfferPurchaseOverall) X(Name##GainedForSpinnerOverall) \
    X(Name##GainedDailyRewardChest) X(Name##GainedFreePackShopOverall) X(Name##GainedGemsPackShopOverall) \
    X(Name##SpentOverall) X(Name##SpentForVendorTradeOverall) X(Name##SpentForSkipProductionOverall) \
    X(Name##SpentForSaddlebagOverall) X(Name##SpentCaveEntranceOverall) X(Name##SpentResourcesLackOverall) \
    X(Name##SpentHorseOverall) X(Name##SpentTrailhandSkillOverall)

// Their names are keys of saved records, in this order.
#define ANALYTICS_COUNTERS(X) \
    SOFT_CURRENCY_COUNTERS(X, Coins) X(CoinsSpentForBuildingUpgradeOverall) X(CoinsSpentItemUpgradeOverall) \
    SOFT_CURRENCY_COUNTERS(X, Currency1) \
    SOFT_CURRENCY_COUNTERS(X, Currency2) \
    X(HardCurrencyGainedOverall) X(HardCurrencySpentOverall) \
    X(BlueprintsTotalGained) X(BlueprintsWeaponGained) X(BlueprintsJacketGained) X(BlueprintsBootsGained) \
    X(BlueprintsHatGained) X(BlueprintsToolGained) X(BlueprintsTotalUsed) X(BlueprintsWeaponUsed) \
    X(BlueprintsJacketUsed) X(BlueprintsBootsUsed) X(BlueprintsHatUsed) X(BlueprintsToolUsed) \
    X(ExperienceGainedOverall) X(ExperienceGainedCaughtCattleOverall) X(ExperienceGainedKilledEnemiesOverall) \
    X(ExperienceGainedForTasksOverall) X(ExperienceGainedForMiningOverall) \
    X(DailyTasksCompleted) X(DailyChestCollected) X(TotalItemUpgradesDone) X(CattleCapturedOverall) \
    X(EnemiesKilledOverall) X(DeathsOverall) X(ChestsOpenedOverall) X(KeysUsedOverall) X(MapTradesCompleted) \
    X(TravelsOverall) X(FoodConsumedOverall) X(MapCheckedOverall) X(SprintUsedOverall) X(ItemsCraftedOverall) \
    X(MiningsCompletedOverall) X(VendorSalesOverall) X(VendorPurchasesOverall) X(MissionTasksCompletedOverall) \
    X(BlacksmithInteractionsOverall) X(VendorInteractionsOverall) X(TrunkInteractionsOverall) \
    X(NotebookInteractionsOverall) X(SaddlebagInteractionsOverall) X(PrairiesMapPiecesCollected) \
    X(MountainsMapPiecesCollected) X(DesertMapPiecesCollected) \
    X(horseOfferSeen) X(saddlebagOfferSeen) X(muleOfferSeen) X(AdsWatched) X(InterstitialsWatched) X(AdsIconSeen)

#define COUNTER_VALUE(name) name,
#define COUNTER_MEMBER(name) {AnalyticsCounter::name, #name},
enum class AnalyticsCounter : std::uint8_t
{
    ANALYTICS_COUNTERS(COUNTER_VALUE)
};
template <>
struct EnumNames<AnalyticsCounter>
{
    static constexpr EnumMember<AnalyticsCounter> members[] = {ANALYTICS_COUNTERS(COUNTER_MEMBER)};
};
#undef COUNTER_VALUE
#undef COUNTER_MEMBER
// clang-format on

struct BountySignboardPlayerData
{
    BiomeId biomeId = BiomeId::None;
    ItemId itemId = ItemId::None;
    int totalTrades = 0;

    static void Describe(Fields<BountySignboardPlayerData>& fields);
};

struct AnalyticsData
{
    std::vector<BountySignboardPlayerData> bountySignboardPlayerDataList; // one for each biome and item
    std::vector<std::string> watchedDialogs;
    std::array<std::int64_t, std::size(EnumNames<AnalyticsCounter>::members)> counters{};
    bool isHorsePurchased = false;
    bool isSaddlebagPurchased = false;
    bool isMulePurchased = false;
    bool isMuleUnlocked = false;
    double timeSpentWithAutoLoot = 0; // seconds

    std::int64_t& operator[](AnalyticsCounter counter) { return counters[static_cast<std::size_t>(counter)]; }

    static void Describe(Fields<AnalyticsData>& fields);
};
