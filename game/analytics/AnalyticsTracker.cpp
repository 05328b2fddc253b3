#include "game/analytics/AnalyticsTracker.hpp"

#include "game/actors/GameLevel.hpp"
#include "game/analytics/AnalyticsCounters.hpp"
#include "game/analytics/GameAnalyticsData.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/Country.hpp"
#include "game/contracts/Crafting.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/Interaction.hpp"
#include "game/contracts/Items.hpp"
#include "game/contracts/Journey.hpp"
#include "game/contracts/Levels.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/Purchases.hpp"
#include "game/contracts/SceneNames.hpp"
#include "game/contracts/SpecialLevels.hpp"
#include "game/contracts/StatusEffects.hpp"
#include "game/core/intro/IntroController.hpp"
#include "game/core/start/SceneLoadingService.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/meta/daily/DailyTasksService.hpp"
#include "game/meta/journey/HintTutorialService.hpp"
#include "game/meta/journey/PlayerTaskInfo.hpp"
#include "game/playerdata/loot/PopResourcesService.hpp"
#include "game/playerdata/record/WorldData.hpp"
#include "game/progression/buildings/BuildingsService.hpp"
#include "game/shop/adverts/AdsModuleTracker.hpp"
#include "game/shop/adverts/AdsService.hpp"
#include "game/shop/purchases/PurchaseService.hpp"

namespace
{
template <NamedEnum Enum>
std::string Name(Enum value)
{
    return std::string(NameOf(value));
}
// Absent for None.
template <NamedEnum Enum>
EventValue NameIfAny(Enum value)
{
    return value == Enum::None ? EventValue() : Name(value);
}

constexpr auto NoParameters = [](const auto&) {
    return EventData();
};
} // namespace

void AnalyticsTracker::Construct()
{
    Setup(*_events);
    _trackers->Add(*this);

    TellOfCattle();
    TellOfMoney();
    TellOfTravels();
    TellOfFights();
    TellOfItems();
    TellOfHero();
    TellOfJourney();
    TellOfScreens();
    TellOfShop();
    TellOfHome();
    TellOfAdverts();
    TellOfRewards();
}

void AnalyticsTracker::Initialize()
{
    _isReady = true;
    for (const auto& [event, data] : std::exchange(_early, {}))
        Send(event, data);
}

void AnalyticsTracker::Populate(EventData& userProperties) const
{
    if (_isReady)
        _properties->Populate(userProperties);
}

template <class Notice, class Parameters>
void AnalyticsTracker::On(const char* event, Parameters parameters)
{
    On<Notice>(event, [](const Notice&) { return true; }, parameters);
}

template <class Notice, class Condition, class Parameters>
void AnalyticsTracker::On(const char* event, Condition condition, Parameters parameters)
{
    GetEvents().Listen<Notice>(*this, [this, event, condition, parameters](const Notice& notice) {
        if (std::invoke(condition, notice))
            Send(event, parameters(notice));
    });
}

void AnalyticsTracker::Send(const char* event, const EventData& data)
{
    if (_isReady)
        TrackEvent(event, data);
    else
        _early.emplace_back(event, data);
}

// --- the events

void AnalyticsTracker::TellOfCattle()
{
    const auto isTutorial = [this](const auto&) {
        const HintTutorialStep step = _tutorial->GetCurrentStep();
        return step == HintTutorialStep::CatchFirstCattle || step == HintTutorialStep::CatchMoreCattle;
    };
    On<CaughtCattleEvent>("TUTORIAL_CATTLE_CAUGHT", isTutorial, NoParameters);
    On<CattleCollectedEvent>("NEW_CATTLE_COLLECTED", &CattleCollectedEvent::IsNew, [](const auto& cattle) {
        return EventData{{"nonPlayerEntityId", Name(cattle.nonPlayerEntityId)}};
    });
    On<CattleCollectedEvent>("TUTORIAL_CATTLE_COLLECTED", isTutorial,
                             [](const auto& cattle) { return EventData{{"amount", cattle.amount}}; });
}

void AnalyticsTracker::TellOfMoney()
{
    using Change = CurrencyChangedEvent;
    constexpr auto IsSoft = [](const Change& change) {
        return change.currency == Currency::Coins || change.currency == Currency::Special ||
               change.currency == Currency::Special2;
    };
    constexpr auto IsTrade = [](const Change& change, RewardChangeReason reason) {
        return change.why.reason == reason && change.why.itemId != ItemId::None;
    };
    constexpr auto About = [](const Change& change) {
        return EventData{{"currency", Name(change.currency)},
                         {"reason", Name(change.why.reason)},
                         {"reason_detailed", change.why.details},
                         {"value", std::abs(change.GetDelta())}};
    };
    constexpr auto AboutTrade = [](const Change& change) {
        return EventData{{"currency", Name(change.currency)},
                         {"value", std::abs(change.GetDelta())},
                         {"item_id", Name(change.why.itemId)}};
    };
    On<Change>(
        "SOFT_CURRENCY_SPENT", [=](const Change& change) { return change.GetDelta() < 0 && IsSoft(change); }, About);
    On<Change>(
        "CURRENCY_HARD_SPENT", [=](const Change& change) { return change.GetDelta() < 0 && !IsSoft(change); }, About);
    On<Change>(
        "CURRENCY_HARD_GAINED", [=](const Change& change) { return change.GetDelta() >= 0 && !IsSoft(change); }, About);
    On<Change>(
        "VENDOR_ITEM_PURCHASED",
        [=](const Change& change) { return change.GetDelta() < 0 && IsTrade(change, RewardChangeReason::VendorStore); },
        AboutTrade);
    On<Change>(
        "VENDOR_ITEM_SOLD",
        [=](const Change& change) {
            return change.GetDelta() >= 0 && IsTrade(change, RewardChangeReason::VendorStore);
        },
        AboutTrade);
    On<Change>(
        "MAP_TRADE_COMPLETED",
        [=](const Change& change) {
            return change.GetDelta() >= 0 && IsTrade(change, RewardChangeReason::BountySignboard);
        },
        [this](const Change& change) {
            return EventData{{"location_id", Name(change.why.biomeId)},
                             {"item_id", Name(change.why.itemId)},
                             {"currency", Name(change.currency)},
                             {"value", change.GetDelta()},
                             {"times", _counters->GetBountySignboardTrades(change.why.biomeId, change.why.itemId)}};
        });
}

void AnalyticsTracker::TellOfTravels()
{
    On<SceneLoadedEvent>(
        "INITIAL_LOAD_FINISHED", [](const SceneLoadedEvent& scene) { return scene.name == SceneNames::Intro; },
        [this](const auto&) { return EventData{{"load_time", _clocks->Get(Clock::Real)}}; });
    On<IntroTipFinishedEvent>("INTRO_TIP_FINISHED", NoParameters);
    On<IntroVideoFinishedEvent>("INTRO_VIDEO_FINISHED",
                                [](const auto& video) { return EventData{{"skipped", video.videoSkipped}}; });
    On<GameLevelLoadedEvent>("ANOTHER_LOCATION_TRAVELLED", [this](const GameLevelLoadedEvent& level) {
        const std::string from = std::exchange(_levelName, level.gameLevel.GetLevelName());
        _biome = level.gameLevel.GetBiomeId();
        _properties->SetLocation(_levelName);
        return EventData{
            {"from", from}, {"to", _levelName}, {"reason", Name(level.levelLoadReason)}, {"load_time", level.loadTime}};
    });
    On<GoalGateInfoShownEvent>("GATE_INFO_SHOWN",
                               [](const auto& gate) { return EventData{{"gate_id", Name(gate.goalGateId)}}; });
    On<GoalGateOpenedEvent>(
        "GATE_PORTAL_OPENED", [](const auto& gate) { return gate.goalGateId == GoalGateId::Portal; }, NoParameters);
}

void AnalyticsTracker::TellOfFights()
{
    On<TrailhandKilledEvent>("USER_USER_DIED", [](const TrailhandKilledEvent& death) {
        const auto* const killer = dynamic_cast<const NonPlayerEntity*>(FindDoer(death.source.Get()));
        return EventData{{"reason", killer ? Name(killer->GetEntityType()) : "Unknown"},
                         {"reason_detailed", killer ? Name(killer->GetId()) : ""}};
    });
    On<BossLevelFinishedEvent>("BOSS_FIGHT_ENDED", [this](const BossLevelFinishedEvent& fight) {
        const bool isWon = fight.result == SpecialAreaLevelResult::EnemiesDefeated;
        return EventData{{"biome_id", Name(fight.biomeId)},
                         {"result", isWon ? "BossDefeated" : Name(fight.result)},
                         {"attempt", _record->bossAttempts.Get(fight.biomeId)}};
    });
    On<PredatorCaveFinishedEvent>("CAVE_FIGHT_ENDED", [](const auto& fight) {
        return EventData{{"cave_id", fight.predatorCaveId}, {"result", Name(fight.result)}};
    });
}

void AnalyticsTracker::TellOfItems()
{
    On<ChestOpenedEvent>("TREASURE_TREASURE_FOUND", [](const ChestOpenedEvent& chest) {
        std::string items;
        for (const ItemId item : chest.itemIds)
            items += (items.empty() ? "" : ", ") + Name(item);
        return EventData{{"currency", Name(chest.currencyReward.currency)},
                         {"value", chest.currencyReward.amount},
                         {"item_id", items},
                         {"enemy_id", Name(chest.enemyId)},
                         {"type", Name(chest.chestType)}};
    });
    On<CraftingStartedEvent>("CRAFT_ITEM_STARTED",
                             [](const auto& job) { return EventData{{"item_id", Name(job.recipe.itemId)}}; });
    On<AddRecipeToGameplayUIEvent>("CRAFTING_RECIPE_TRACKED", [this](const AddRecipeToGameplayUIEvent& pinned) {
        const BuildingUpgradeRow* const step = _buildings->FindCurrentLevel(pinned.recipe.buildingId);
        return EventData{{"item_id", NameIfAny(pinned.recipe.itemId)},
                         {"building_id", NameIfAny(pinned.recipe.buildingId)},
                         {"building_level", step ? EventValue(step->buildingLevel) : EventValue()},
                         {"reason", Name(pinned.trackRecipeReason)}};
    });
    const auto aboutUpgrade = [](const auto& upgrade) {
        const CurrencyAmount& price = upgrade.paid.price;
        return EventData{{"item_id", Name(upgrade.itemId)},
                         {"level", upgrade.level + 1}, // as the screens show it
                         {"coins_spent", price.currency == Currency::Coins ? price.amount : 0},
                         {"blueprints_cost", upgrade.paid.abstractReward.amount}};
    };
    On<ItemUpgradedEvent>("ITEM_UPGRADE_DONE", aboutUpgrade);
    On<EquipmentUpgradedEvent>("ITEM_UPGRADE_DONE", aboutUpgrade);
}

void AnalyticsTracker::TellOfHero()
{
    On<ExperienceChangedEvent>("NEW_LEVEL_GAINED", &ExperienceChangedEvent::IsLevelUp,
                               [](const auto& experience) { return EventData{{"level", experience.currentLevel}}; });
    On<SkillLevelUpEvent>("TRAILHAND_SKILL_UPGRADED", [](const auto& skill) {
        return EventData{{"skill_id", Name(skill.skillId)}, {"level", skill.level}};
    });
    On<StatusEffectThresholdStateChangedEvent>("USER_STATUS_CHANGED", [](const auto& effect) {
        return EventData{{"status_effect", Name(effect.statusEffect)}, {"status", effect.isOverThreshold}};
    });
    On<AutoLootStateChangedEvent>("AUTOLOOT_STATUS_CHANGED",
                                  [](const auto& autoLoot) { return EventData{{"status", autoLoot.isActive}}; });
}

void AnalyticsTracker::TellOfJourney()
{
    using Mission = PlayerJourneyMissionChangedEvent;
    constexpr auto About = [](const PlayerTaskInfo& task) {
        return EventData{{"id", task.GetRow().id}};
    };
    const auto aboutMission = [=](const Mission& mission) {
        return About(*mission.playerTaskInfo);
    };
    On<Mission>("MISSION_TASK_STARTED", &Mission::playerTaskInfo, aboutMission);
    On<Mission>(
        "MISSION_TASK_FINISHED",
        [](const Mission& mission) { return mission.playerTaskInfo && mission.playerTaskInfo->IsComplete(); },
        aboutMission);
    On<PlayerTaskProgressEvent>(
        "MISSION_TASK_FINISHED", [](const auto& progress) { return progress.playerTaskInfo.IsComplete(); },
        [=](const auto& progress) { return About(progress.playerTaskInfo); });
    On<DialogFinishedEvent>("STORY_DIALOGUE_WATCHED", [](const auto& dialog) {
        return EventData{{"dialogue_id", dialog.dialogId}, {"reason", dialog.wasSkipped ? "skipped" : "watched"}};
    });
    const auto findAction = [this](const DailyTaskCompletedEvent& daily) {
        return _config->gameActions.Find(daily.task.gameAction);
    };
    On<DailyTaskCompletedEvent>("DAILY_TASK_COMPLETED", findAction, [=](const DailyTaskCompletedEvent& daily) {
        return EventData{{"task_type", Name(findAction(daily)->type)}, {"task_id", daily.task.id}};
    });
    On<DailyTasksMilestoneClaimed>("DAILY_CHEST_COLLECTED",
                                   [](const auto& chest) { return EventData{{"chest_id", chest.index + 1}}; });
}

void AnalyticsTracker::TellOfScreens()
{
    On<PopupShowEvent>("GAME_POPUP_SHOWN",
                       [](const auto& popup) { return EventData{{"popup_id", Name(popup.popupId)}}; });
    constexpr auto MapOf = [](const PopupShowEvent& popup) {
        return popup.popupId == PopupId::WorldMap ? std::any_cast<WorldMapPopupPayload>(&popup.payload) : nullptr;
    };
    On<PopupShowEvent>("WORLD_MAP_OPENED", MapOf,
                       [=](const auto& popup) { return EventData{{"source", Name(MapOf(popup)->reason)}}; });
    constexpr auto DailyTasksOf = [](const PopupShowEvent& popup) {
        return popup.popupId == PopupId::DailyTasks ? std::any_cast<DailyTasksPopupPayload>(&popup.payload) : nullptr;
    };
    On<PopupShowEvent>("DAILY_SCREEN_OPENED", DailyTasksOf,
                       [=](const auto& popup) { return EventData{{"reason", Name(DailyTasksOf(popup)->reason)}}; });
    On<BuildingUpgradePopupShowEvent>("BUILDING_UPGRADE_POPUP_SHOWN", [](const auto& popup) {
        return EventData{{"building_id", Name(popup.buildingId)}};
    });
    On<ShopSectionSelectedEvent>("SHOP_SECTION_SEEN", [](const auto& shop) {
        return EventData{{"section_id", Name(shop.shopSection)}, {"from", shop.reason}};
    });
}

void AnalyticsTracker::TellOfShop()
{
    On<OfferShowEvent>("OFFER_POPUP_SEEN", [](const auto& offer) {
        return EventData{{"offer_id", Name(offer.offerId)},
                         {"purchase_id", Name(offer.purchaseId)},
                         {"reason", Name(offer.purchaseReason)}};
    });
    const auto findProduct = [this](const OfferPurchaseCompletedEvent& offer) {
        return _purchases->FindProduct(offer.purchaseId);
    };
    On<OfferPurchaseCompletedEvent>("SHOP_PURCHASE_COMPLETED", findProduct, [=](const auto& offer) {
        const ShopItemData& product = *findProduct(offer);
        return EventData{{"offer_id", Name(offer.offerId)},       {"purchase_id", product.gameItemId},
                         {"price_local", ToMoney(product.price)}, {"price_usd", ToMoney(product.pricePoint)},
                         {"currency", product.priceCurrencyCode}, {"reason", Name(offer.purchaseReason)}};
    });
    // What was paid: money of the game, real money, or else what kind of price it was.
    const auto aboutPurchase = [this](const std::string& id, const Cost& paid) {
        const CostType type = paid.GetType();
        EventData data{{"currency", Name(type)}, {"value", ""}, {"offer_id", id}};
        if (type == CostType::CurrencyAmount)
        {
            data["currency"] = Name(paid.price.currency);
            data["value"] = std::to_string(paid.price.amount);
        }
        if (type == CostType::PurchaseId)
        {
            const ShopItemData* const product = _purchases->FindProduct(paid.purchaseId);
            data["currency"] = "IAP";
            data["value"] = product ? ToText(ToMoney(product->pricePoint)) : "";
        }
        return data;
    };
    On<ShopCurrencyPackPurchasedEvent>("SHOP_OFFER_PURCHASED",
                                       [=](const auto& pack) { return aboutPurchase(pack.itemId, pack.paid); });
    On<ShopOfferPurchasedEvent>("SHOP_OFFER_PURCHASED",
                                [=](const auto& offer) { return aboutPurchase(offer.offerId, offer.paid); });
}

void AnalyticsTracker::TellOfHome()
{
    On<BuildingUpgradedEvent>("RANCH_BUILDING_UPGRADED", [](const auto& building) {
        return EventData{{"building_id", Name(building.buildingId)}, {"level", building.level}};
    });
    On<CurrencyPassiveFarmingClaimedEvent>("CURRENCY_GAINED_PASSIVE", [](const auto& income) {
        const bool isMultiplied = income.multiplier > 1;
        return EventData{{"currency", Name(income.currency)},
                         {"is_multiplied", isMultiplied},
                         {"multiplier", isMultiplied ? EventValue(income.multiplier) : EventValue()},
                         {"is_new_session", income.reason == RewardChangeReason::OfflineIncomePopup}};
    });
}

void AnalyticsTracker::TellOfAdverts()
{
    const auto aboutAdvert = [this](const std::string& placement, const RewardCollection& pays, const char* type) {
        const CurrencyAmount money = pays.currencyRewards.empty() ? CurrencyAmount() : pays.currencyRewards.front();
        const ItemAmount item = pays.itemRewards.empty() ? ItemAmount() : pays.itemRewards.front();
        const AbstractRewardAmount reward =
            pays.abstractRewards.empty() ? AbstractRewardAmount() : pays.abstractRewards.front();
        const AdImpression* const impression = _adverts->FindLastImpression();
        const std::string revenue = impression && impression->revenue ? ToText(*impression->revenue) : std::string();
        return EventData{{"revenue", impression ? revenue : AdsModuleTracker::NoImpressionData},
                         {"ad_network", impression ? impression->network : ""},
                         {"placement", placement},
                         {"reward_currency", Name(money.currency)},
                         {"reward_item", Name(item.itemId)},
                         {"reward_abstract_reward", Name(reward.abstractRewardId)},
                         {"type", type},
                         {"value", std::max({money.amount, std::int64_t(item.amount), reward.amount})}};
    };
    On<RewardedVideoEndedEvent>("ADS_ADS_WATCHED", &RewardedVideoEndedEvent::wasSuccessful, [=](const auto& video) {
        return aboutAdvert(video.placement, video.pays, "RewardedVideo");
    });
    On<InterstitialEndedEvent>("ADS_ADS_WATCHED", &InterstitialEndedEvent::wasSuccessful,
                               [=](const auto& advert) { return aboutAdvert(advert.placement, {}, "Interstitial"); });
    On<RewardedVideoUnavailableEvent>("ADS_WATCH_FAILED",
                                      [](const auto& video) { return EventData{{"placement", video.placement}}; });
    On<PopResourcesClickedEvent>("ADS_ADS_CLICKED", [](const auto& icon) {
        return EventData{{"reward_currency", Name(icon.info.row->currency)},
                         {"reward_item", Name(icon.info.row->itemId)}};
    });
}

void AnalyticsTracker::TellOfRewards()
{
    using Change = AbstractRewardAmountChangedEvent;
    GetEvents().Listen<Change>(*this, [this](const Change& change) {
        if (change.abstractRewardId == AbstractRewardId::PortalAmulet)
            for (std::int64_t i = 0; i < change.GetDelta(); ++i) // one for each medallion
                Send("GATE_MEDALLION_COLLECTED", {{"biome_id", Name(_biome)}});
    });
    On<Change>(
        "ITEM_BLUEPRINT_GAINED",
        [](const Change& change) {
            return AnalyticsCounters::IsBlueprint(change.abstractRewardId) && change.GetDelta() >= 0;
        },
        [](const Change& change) {
            return EventData{{"value", change.GetDelta()},
                             {"reason", Name(change.why.reason)},
                             {"item_id", Name(change.abstractRewardId)}};
        });
}
