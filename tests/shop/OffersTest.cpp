#include "engine/base/TimeProviderService.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/shop/offers/OffersService.hpp"
#include "game/shop/offers/ShopService.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/MainThread.hpp"
#include "tests/support/PlayedGame.hpp"
#include "tests/support/Player.hpp"

#include <gtest/gtest.h>

namespace
{
struct Deeds : IGameActionsService
{
    int GetTimesTriggered(const std::string& gameActionId) const override
    {
        const auto found = times.find(gameActionId);
        return found == times.end() ? 0 : found->second;
    }
    std::map<std::string, int> times;
};

// An offer of the shop through the days, with restarts of the game in between.
struct OfferTest : testing::Test
{
    OfferTest()
    {
        calendar.Take(main.clocks);
        row.id = "Crate";
    }

    void Restart()
    {
        offer.reset();
        PassHours(0.01);
        offer = std::make_unique<ShopOfferInfo>(
            row, ShopOfferContext{record.shopData, config, deeds, calendar, main.calls, events});
        offer->forceTriggered.Listen(main.calls, [this](ShopOfferInfo&, PurchaseReason, bool) { ++forced; });
    }
    void PassHours(double hours)
    {
        main.time.Pass(hours * 3600);
        for (int frame = 0; frame < 3; ++frame)
        {
            main.clocks.NextFrame();
            main.calls.Run();
        }
    }
    void Do(const std::string& deed)
    {
        ++deeds.times[deed];
        events.Raise(GameActionTriggeredEvent{deed, 1});
    }
    void Buy()
    {
        ++record.shopData.shopOfferPurchaseDictionary[row.id];
        offer->ProcessPurchase();
    }
    bool IsActive() const { return offer->GetIsActive().GetValue(); }
    bool IsNew() const { return offer->GetIsNew().GetValue(); }

    MainThread main;
    PlayerData record;
    const Config& config = TestConfig::GetBalance();
    Deeds deeds;
    ByHand<TimeProviderService> calendar;
    EventManager events;
    ShopOfferRow row;
    std::unique_ptr<ShopOfferInfo> offer;
    int forced = 0;
};
} // namespace

TEST_F(OfferTest, ComesAndGoesWhetherTheGameRunsOrNot)
{
    row.activeDuration = {24 * 3600};
    row.cooldownDuration = {48 * 3600};
    Restart();
    EXPECT_TRUE(IsActive() && IsNew());
    offer->MarkAsSeen();
    Restart();
    EXPECT_TRUE(IsActive());
    EXPECT_FALSE(IsNew()) << "he has seen it";
    PassHours(25);
    EXPECT_FALSE(IsActive());
    Restart();
    EXPECT_FALSE(IsActive()) << "it rests";
    PassHours(48);
    EXPECT_TRUE(IsActive() && IsNew());
}

TEST_F(OfferTest, RestsAfterAPurchaseAlsoThroughARestart)
{
    for (const float activeHours : {0.0f, 24.0f})
    {
        record = {};
        row.activeDuration = {activeHours * 3600};
        row.cooldownDuration = {10 * 3600};
        Restart();
        Buy();
        EXPECT_FALSE(IsActive());
        Restart();
        EXPECT_FALSE(IsActive()) << "a free one could be had again and again";
        PassHours(11);
        EXPECT_TRUE(IsActive());
    }
    row.oneTimePurchase = true;
    Restart();
    EXPECT_FALSE(IsActive()) << "sold once and for all";
}

TEST_F(OfferTest, RestsNoLongerAfterACalendarThatWasAhead)
{
    row.activeDuration = {24 * 3600};
    row.cooldownDuration = {48 * 3600};
    Restart();
    calendar.SetTimeOffset(TimeSpan::FromDays(3653));
    Buy();
    calendar.SetTimeOffset({});
    Restart();
    PassHours(24 + 1);
    EXPECT_FALSE(IsActive());
    PassHours(48);
    EXPECT_TRUE(IsActive());
}

TEST_F(OfferTest, StaysAfterACalendarThatWasAhead)
{
    row.activateGameActionTriggers = {"MissionDone"};
    Restart();
    calendar.SetTimeOffset(TimeSpan::FromDays(2));
    Do("MissionDone");
    calendar.SetTimeOffset({});
    Restart();
    EXPECT_TRUE(IsActive()) << "that mission is not done a second time";
}

TEST_F(OfferTest, AnEndThatTheBalanceGivesItLaterHolds)
{
    Restart();
    PassHours(20);
    row.activeDuration = {24 * 3600};
    row.cooldownDuration = {10 * 3600};
    Restart();
    EXPECT_TRUE(IsActive());
    PassHours(5);
    EXPECT_FALSE(IsActive());
    PassHours(10);
    EXPECT_TRUE(IsActive()) << "it has rested";
}

TEST_F(OfferTest, DeedsBeginItPutItForwardAndEndIt)
{
    row.activateGameActionTriggers = row.forceGameActionTriggers = {"MissionDone"};
    row.deactivateGameActionTriggers = {"Owned"};
    Restart();
    EXPECT_FALSE(IsActive());
    Do("MissionDone");
    EXPECT_TRUE(IsActive());
    EXPECT_EQ(forced, 1);
    Do("Owned");
    Do("MissionDone");
    EXPECT_FALSE(IsActive());
    Restart();
    Do("MissionDone");
    EXPECT_FALSE(IsActive());
    EXPECT_EQ(forced, 1);
}

// The same horse is sold by a card of the shop and by a popup.
TEST(Offers, WhatIsBoughtAsACardIsOfferedNowhereAgain)
{
    PlayedGame game;
    auto& events = game.Get<EventManager>();
    const FeatureSettings& settings = game.Get<IConfigService>().GetConfig().featureSettings;
    events.Raise(GameActionTriggeredEvent{settings.unlockShopTrigger, 1});
    events.Raise(GameActionTriggeredEvent{settings.unlockOffersTrigger, 1});
    game.Get<PhoneScript>().SetReaction("Purchase=Yes");

    auto& shop = game.Get<ShopService>();
    auto& offers = game.Get<OffersService>();
    ShopOfferInfo* const horse = shop.FindOffer("PremiumHorse");
    ASSERT_TRUE(horse);
    EXPECT_EQ(shop.BuyOffer(*horse, PurchaseReason::Shop).reason, RefusalReason::NotForSale) << "not yet";
    events.Raise(GameActionTriggeredEvent{horse->GetShopOfferSettings().activateGameActionTriggers.front(), 1});
    offers.TryTriggerOffer(OfferId::SuperHorseOffer, PurchaseReason::Forced); // waits for its turn
    shop.BuyOffer(*horse, PurchaseReason::Shop);
    const auto isOwned = [&] {
        return game.Get<RewardService>().Has(AbstractRewardId::HellStallion);
    };
    EXPECT_TRUE(game.Until(5, isOwned));
    EXPECT_TRUE(offers.IsOfferBought(OfferId::SuperHorseOffer));
    EXPECT_FALSE(horse->GetIsActive().GetValue());
    offers.TryTriggerOffer(OfferId::SuperHorseOffer, PurchaseReason::Stables);
    game.Wait(2);
    EXPECT_FALSE(game.Get<PopupService>().IsPopupActive(PopupId::SuperHorseOffer));
}

// He comes by the great horse all day. It opens once by itself, and whenever he taps it.
TEST(Offers, AFigureShowsItsOfferOnceADayByItself)
{
    PlayedGame game;
    auto& events = game.Get<EventManager>();
    int shown = 0;
    events.Listen<PopupShowEvent>(
        game, [&](const PopupShowEvent& popup) { shown += popup.popupId == PopupId::SuperHorseOffer; });
    for (const auto& [wasAskedFor, expected] : {std::pair(false, 1), std::pair(false, 1), std::pair(true, 2)})
    {
        events.Ask(TriggerOfferRequest{OfferId::SuperHorseOffer, PurchaseReason::Yard, wasAskedFor});
        game.Wait(2);
        game.Get<PopupService>().CloseTopmost();
        game.Wait(2);
        EXPECT_EQ(shown, expected);
    }
}

// He is not only refused: what he lacks is sold for gems, and gems in the shop.
TEST(Offers, WhoLacksSomethingIsShownWhatItCosts)
{
    PlayedGame game;
    for (const auto& [currency, popup] : {std::pair(Currency::Coins, PopupId::LackOfResources),
                                          std::pair(Currency::HardCurrency, PopupId::NotEnoughHardCurrency)})
    {
        game.Get<IPaymentService>().Pay(
            game, [currency] { return Terms{.cost = {.price = {currency, 5000}}}; }, [](const Cost&) {});
        EXPECT_TRUE(game.Until(2, [&] { return game.Get<PopupService>().IsPopupActive(popup); })) << NameOf(popup);
    }
}

// A row of the balance may state several prices: money, then the store, then a video.
TEST(Offers, TheFirstPriceThatHoldsIsAsked)
{
    const struct
    {
        CostRow row;
        CostType type;
    } Cases[] = {
        {{.currency = Currency::Coins, .amount = 5, .purchaseId = PurchaseId::GemsPack1, .watchAd = true},
         CostType::CurrencyAmount},
        {{.currency = Currency::None, .amount = 5, .purchaseId = PurchaseId::GemsPack1, .watchAd = true},
         CostType::PurchaseId},
        {{.currency = Currency::Coins, .amount = 0, .watchAd = true}, CostType::Ad},
        {{.free = true}, CostType::Free},
    };
    for (const auto& [row, type] : Cases)
        EXPECT_EQ(MakeCost(row).GetType(), type) << NameOf(type);
}

// The server's balance may be newer than the game.
TEST(Offers, WhatHasAnUnknownPriceIsNotFree)
{
    PlayedGame game;
    auto& shop = game.Get<ShopService>();
    CurrencyPackRow pack;
    pack.currency = Currency::HardCurrency;
    pack.baseAmount = 80;
    pack.costId = "Free";
    EXPECT_TRUE(shop.BuyCurrencyPack(pack).IsOk());
    pack.costId = "GemsPack99";
    EXPECT_EQ(shop.BuyCurrencyPack(pack).reason, RefusalReason::NotForSale);
}

// A new phone: the store brings back what was bought for good, and the missions that open the shop are far away.
TEST(Offers, WhatIsRestoredDoesNotWaitForTheShop)
{
    PlayedGame game;
    auto& shop = game.Get<ShopService>();
    ASSERT_FALSE(shop.GetIsFeatureUnlocked().GetValue());
    EXPECT_TRUE(game.Get<PurchaseService>().HandlePurchasePayout("SpecialOffer4", "payment").IsSuccessful());
    EXPECT_TRUE(game.Get<RewardService>().Has(AbstractRewardId::NoAds));
    game.Get<EventManager>().Raise(
        GameActionTriggeredEvent{game.Get<IConfigService>().GetConfig().featureSettings.unlockShopTrigger, 1});
    EXPECT_FALSE(shop.FindOffer("NoAds")->CanPurchase());
}

// Bought on the phone and on the tablet, before either knew of the other.
TEST(Offers, WhatIsSoldOnceAndWasPaidForTwiceComesTwice)
{
    PlayedGame game;
    for (const char* const payment : {"phone", "tablet", "tablet"})
        EXPECT_TRUE(game.Get<PurchaseService>().HandlePurchasePayout("SpecialOffer6", payment).IsSuccessful());
    EXPECT_EQ(game.Get<RewardService>().GetAmount(AbstractRewardId::BlueprintWeapon), 2 * 3);
}

// All that the store brings back at once is shown, though there is one window for it.
TEST(Offers, WhatIsRestoredTogetherIsShownToTheLast)
{
    PlayedGame game;
    std::vector<AbstractRewardAmount> seen;
    game.Get<EventManager>().Listen<PopupShowEvent>(game, [&](const PopupShowEvent& popup) {
        if (const auto* const claim = std::any_cast<ResourcesClaimPopupPayload>(&popup.payload))
            seen.insert(seen.end(), claim->goods.abstractRewards.begin(), claim->goods.abstractRewards.end());
    });
    // Cinder's popup thanks without showing goods; the shop's offers wait for it.
    for (const char* const product : {"SpecialOffer1", "SpecialOffer4", "SpecialOffer11"})
    {
        ASSERT_TRUE(game.Get<PurchaseService>().HandlePurchasePayout(product, product).IsSuccessful());
        game.Wait(0.2f);
    }
    for (int window = 0; window < 4; ++window)
    {
        game.Wait(2);
        game.Get<PopupService>().CloseTopmost();
    }
    EXPECT_EQ(seen, (std::vector<AbstractRewardAmount>{{AbstractRewardId::NoAds, 1}, {AbstractRewardId::HellBike, 1}}));
}
