#include "game/analytics/GameAnalyticsData.hpp"
#include "game/analytics/SessionAdvertsTracker.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/Country.hpp"
#include "game/contracts/Interaction.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/Purchases.hpp"
#include "game/contracts/Rewards.hpp"
#include "game/shop/adverts/AdsService.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

namespace
{
using Lines = std::vector<std::string>;

std::string ToLine(const TrackedEvent& event)
{
    std::string line = event.eventName;
    for (const auto& [name, value] : event.eventData)
        line += " " + name + "=" + (std::holds_alternative<std::monostate>(value) ? "absent" : ToText(value));
    return line;
}

CurrencyChangedEvent Coins(std::int64_t delta, RewardChange why)
{
    return {Currency::Coins, 100, 100 + delta, std::move(why)};
}
} // namespace

TEST(GameEvents, WhatIsSaidInTheGameIsTold)
{
    PlayedGame game;
    auto& events = game.Get<EventManager>();
    Lines told;
    events.Listen<TrackedEvent>(game, [&](const TrackedEvent& event) { told.push_back(ToLine(event)); });
    const auto tell = [&](const auto& notice) {
        told.clear();
        events.Raise(notice);
        return told;
    };

    const RewardChange trade{RewardChangeReason::BountySignboard, "Wood", ItemId::Wood, BiomeId::Prairies};
    for (const char* times : {"1", "2"})
        EXPECT_EQ(tell(Coins(30, trade)),
                  Lines{std::string("MAP_TRADE_COMPLETED location_id=Prairies item_id=Wood currency=Coins value=30 "
                                    "times=") +
                        times});
    EXPECT_EQ(tell(Coins(-30, {RewardChangeReason::VendorStore, "Wood", ItemId::Wood})),
              (Lines{"SOFT_CURRENCY_SPENT currency=Coins reason=VendorStore reason_detailed=Wood value=30",
                     "VENDOR_ITEM_PURCHASED currency=Coins value=30 item_id=Wood"}));
    EXPECT_EQ(tell(Coins(0, {RewardChangeReason::Cheat})), Lines());
    EXPECT_EQ(tell(CurrencyChangedEvent{Currency::HardCurrency, 5, 5, {RewardChangeReason::Cheat}}),
              Lines{"CURRENCY_HARD_GAINED currency=HardCurrency reason=Cheat reason_detailed= value=0"});

    EXPECT_EQ(tell(AbstractRewardAmountChangedEvent{AbstractRewardId::PortalAmulet, 0, 2, {}}),
              Lines(2, "GATE_MEDALLION_COLLECTED biome_id=Prairies"));
    EXPECT_EQ(tell(AbstractRewardAmountChangedEvent{AbstractRewardId::BlueprintHat, 3, 1, {}}), Lines());

    EXPECT_EQ(tell(ChestOpenedEvent{ChestType::DirtPile, {Currency::Coins, 7}, {}, NonPlayerEntityId::None}),
              Lines{"TREASURE_TREASURE_FOUND currency=Coins value=7 item_id= enemy_id=None type=DirtPile"});
    EXPECT_EQ(tell(PopupShowEvent{PopupId::WorldMap, WorldMapPopupPayload{.reason = WorldMapPopupShowReason::Button}}),
              (Lines{"GAME_POPUP_SHOWN popup_id=WorldMap", "WORLD_MAP_OPENED source=Button"}));
    EXPECT_EQ(tell(PopupShowEvent{PopupId::WorldMap, {}}), Lines{"GAME_POPUP_SHOWN popup_id=WorldMap"});
    EXPECT_EQ(tell(ShopOfferPurchasedEvent{"Odessa", Cost{.purchaseId = PurchaseId::None, .isVideo = true}}),
              Lines{"SHOP_OFFER_PURCHASED currency=Ad value= offer_id=Odessa"});
    EXPECT_EQ(tell(InterstitialEndedEvent{"Default", true}),
              Lines{"ADS_ADS_WATCHED revenue=no_impression_data ad_network= placement=Default reward_currency=None "
                    "reward_item=None reward_abstract_reward=None type=Interstitial value=0"});
    EXPECT_EQ(tell(InterstitialEndedEvent{"Default", false}), Lines());
}

TEST(GameEvents, WithEachGoesAllThatIsKnownOfThePlayer)
{
    PlayedGame game;
    EventData properties;
    game.Get<GameAnalyticsData>().Populate(properties);
    const bool hasSprint = game.Get<IConfigService>().GetConfig().featureSettings.sprintActive;
    EXPECT_EQ(properties.size(), hasSprint ? 203u : 202u);
    const auto get = [&](const char* name) {
        const EventValue* const value = properties.Find(name);
        return value ? ToText(*value) : "missing";
    };
    EXPECT_EQ(get("location_current"), "PrairiesLevel");
    EXPECT_EQ(get("travells_overall"), "1");
    EXPECT_EQ(get("currency1_gained_for_tasks_overall"), "0");
    EXPECT_EQ(get("current_axe_level"), "1");
    EXPECT_EQ(get("axe_equipped"), "");
    EXPECT_EQ(ToText(EventValue(3.44f)), "3.44") << "as speed is";
}

TEST(GameEvents, TheCountsIncludeWhatIsTold)
{
    PlayedGame game;
    auto& events = game.Get<EventManager>();
    std::string count;
    events.Listen<TrackedEvent>(game, [&](const TrackedEvent&) {
        EventData properties;
        game.Get<GameAnalyticsData>().Populate(properties);
        count = ToText(properties["chests_opened_overall"]);
    });
    events.Raise(ChestOpenedEvent{ChestType::DirtPile, {Currency::Coins, 7}, {}, NonPlayerEntityId::None});
    EXPECT_EQ(count, "1");
}

TEST(SessionAdverts, AreToldWithTheEndOfTheSessionAlsoAfterAKill)
{
    TemporaryFolder folder;
    EventManager events;
    TrackerList trackers;
    const auto endSession = [](SessionAdvertsTracker& tracker) {
        EventData data;
        tracker.PopulateExtraEventData("LAUNCH_SESSION_STARTED", data);
        EXPECT_TRUE(data.empty());
        tracker.PopulateExtraEventData("LAUNCH_SESSION_COMPLETED", data);
        return ToText(data["ads_watched"]) + " " + ToText(data["interstitials_watched"]);
    };
    {
        Preferences preferences(folder / "preferences.json");
        ByHand<SessionAdvertsTracker> tracker;
        tracker.Take(preferences, events, trackers);
        for (const bool wasSuccessful : {true, true, false, true})
            events.Raise(RewardedVideoEndedEvent{"HorseTrial", {}, wasSuccessful});
        ASSERT_FALSE(preferences.Flush());
    }
    Preferences preferences(folder / "preferences.json");
    ByHand<SessionAdvertsTracker> tracker;
    tracker.Take(preferences, events, trackers);
    EXPECT_EQ(endSession(tracker), "3 0");
    EXPECT_EQ(endSession(tracker), "0 0");
}
