// Why the player's money and special rewards change, and what is said when they do.
#pragma once

#include "engine/base/Geometry.hpp"
#include "game/contracts/Amounts.hpp"
#include "game/contracts/ids/WorldIds.hpp"

#include <string>
#include <vector>

// clang-format off
#define REWARD_CHANGE_REASONS(X) \
    X(Default, 0) X(Initialization, 763978) X(Cheat, 613728) X(BountySignboard, 687579) X(BuriedChest, 811576) \
    X(CollectCattle, 436490) X(TrailhandLevelUp, 694539) X(Travel, 789379) X(CompletePlayerJourneyTask, 513876) \
    X(VendorStore, 382437) X(SkipMaterialProduction, 468908) X(BuySaddlebagSlots, 116145) X(Offer, 265664) \
    X(BuildingUpgrade, 313211) X(DialogReward, 112451) X(BuyHorse, 107084) X(OfflineIncomeManual, 954271) \
    X(OfflineIncomePopup, 932956) X(SkillLevelUp, 405245) X(PredatorCaveEntrance, 795342) X(LuckySpinner, 157113) \
    X(ShopCurrencyPack, 605018) X(ShopCurrencyPackFree, 555095) X(ShopCurrencyPackPaidGems, 821565) \
    X(ShopOffer, 967631) X(PopResources, 973943) X(SnakeOilSeller, 998140) X(LackOfResources, 874871) \
    X(SpinSpinnerWithCurrency, 504972) X(BossDefeated, 579281) X(LightBonfire, 976748) X(ExploreCave, 750293) \
    X(OpenShortcut, 967837) X(TradeSeller, 217658) X(DailyRewardChest, 984751) X(ItemUpgrade, 957238)
DEFINE_IDS(RewardChangeReason, REWARD_CHANGE_REASONS);
// clang-format on

struct RewardChange
{
    RewardChangeReason reason = RewardChangeReason::Default;
    std::string details{}; // such as the id of the row that paid
    // What was traded for it, and in which land
    ItemId itemId = ItemId::None;
    BiomeId biomeId = BiomeId::None;
};

struct CurrencyChangedEvent
{
    Currency currency;
    std::int64_t previousAmount;
    std::int64_t newAmount;
    RewardChange why;

    std::int64_t GetDelta() const { return newAmount - previousAmount; }
};

// Asks for money to be credited, and to be seen flying from a place in the world. The credit does not wait.
struct GetCurrencyRewardEvent
{
    CurrencyAmount currencyAmount;
    Vector2 collectPosition;
    RewardChange why;
    float secondsDelay = 0; // before it is seen
    bool isVisualsOnly = false;
};

struct AbstractRewardAmountChangedEvent
{
    AbstractRewardId abstractRewardId;
    std::int64_t previousAmount;
    std::int64_t newAmount;
    RewardChange why;

    std::int64_t GetDelta() const { return newAmount - previousAmount; }
};

// Any mix of goods: what is given at once, or asked as a price.
struct RewardCollection
{
    std::vector<CurrencyAmount> currencyRewards;
    std::vector<ItemAmount> itemRewards;
    std::vector<AbstractRewardAmount> abstractRewards;

    bool IsEmpty() const { return currencyRewards.empty() && itemRewards.empty() && abstractRewards.empty(); }
    bool operator==(const RewardCollection&) const = default;
    static void Describe(Fields<RewardCollection>& fields);
};
