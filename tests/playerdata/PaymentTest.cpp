#include "game/contracts/Payment.hpp"

#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "tests/support/Player.hpp"

#include <gtest/gtest.h>

namespace
{
constexpr auto Gems = Currency::HardCurrency;

// A stall that sells hats of the player's own wishing.
struct PaymentTest : testing::Test
{
    PaymentTest() : player(MakeTables())
    {
        player.Take<ShowToastMessageEvent>([this](const auto& event) { told += event.key + " "; });
        player.Hear<CurrencyChangedEvent>([this](const auto& event) {
            EXPECT_EQ(hats, hatsBefore + 1) << "told before the deed was done";
            changes += std::string(NameOf(event.currency)) + " " + std::to_string(event.GetDelta()) + " " +
                       std::string(NameOf(event.why.reason)) + " " + event.why.details + "; ";
        });
        terms.why = {RewardChangeReason::VendorStore, "Hat"};
    }
    static ConfigTables MakeTables()
    {
        ConfigTables tables;
        tables.settings.saddlebagSlots = 2;
        tables.currencies.Add({"Coins", Currency::Coins, 10});
        tables.currencies.Add({"HardCurrency", Gems, 1});
        ItemRow wood;
        wood.id = "Wood";
        wood.itemId = ItemId::Wood;
        wood.maxStackAmount = 5;
        wood.hardCurrencyConversion = 2;
        tables.items.Add(wood);
        return tables;
    }
    Refusal Buy()
    {
        hatsBefore = hats;
        return payments.Pay(
            stall, [this] { return terms; },
            [this](const Cost& cost) {
                ++player.Record().equipmentData.paidSlotsBoughtAmount;
                if (isFaulty)
                    throw std::runtime_error("the hat fell into the mud");
                ++hats;
                paid = cost.GetType();
            });
    }
    void SellMissing()
    {
        player.Take<SellMissingGoodsRequest>([this](const auto& event) { offers.push_back(event); });
    }
    std::int64_t GetGems() { return player.Get<IPlayerCurrencyService>().GetAmount(Gems); }
    void SetGems(std::int64_t gems) { player.Record().progressionData.currencies[Gems] = gems; }

    Player player;
    IPaymentService& payments = player.Get<IPaymentService>();
    Owner stall;
    Terms terms;
    bool isFaulty = false;
    int hats = 0;
    int hatsBefore = 0;
    CostType paid = CostType::Free;
    std::string told;
    std::string changes;
    std::vector<SellMissingGoodsRequest> offers;
};
} // namespace

TEST(CostTest, ItsKindFollowsFromWhatIsAsked)
{
    const CurrencyAmount coins{Currency::Coins, 5};
    const AbstractRewardAmount blueprint{AbstractRewardId::BlueprintHat, 1};
    const struct
    {
        Cost cost;
        CostType type;
    } cases[] = {
        {{}, CostType::Free},
        {{.price = {Currency::None, 100}}, CostType::Free},
        {{.price = {Currency::Coins, 0}, .purchaseId = PurchaseId::GemsPack1}, CostType::PurchaseId},
        {{.price = coins, .purchaseId = PurchaseId::GemsPack1}, CostType::CurrencyAmount},
        {{.price = coins, .ingredients = {{ItemId::Wood, 1}}, .abstractReward = blueprint},
         CostType::CurrencyAndIngredients},
        {{.ingredients = {{ItemId::Wood, 1}}}, CostType::Ingredients},
        {{.price = coins, .abstractReward = {AbstractRewardId::None, 3}}, CostType::CurrencyAmount},
        {{.abstractReward = blueprint}, CostType::CurrencyAndAbstractReward},
        {{.isVideo = true}, CostType::Ad},
    };
    for (const auto& [cost, type] : cases)
        EXPECT_EQ(cost.GetType(), type) << NameOf(type);
}

TEST_F(PaymentTest, TakesTheWholePriceWithTheDeedOrNothing)
{
    terms.cost = {.price = {Currency::Coins, 100}, .ingredients = {{ItemId::Wood, 3}}};
    player.SetCoins(150);
    player.Items().Give({ItemId::Wood, 2, 0}, ItemTransactionReason::None, false);
    EXPECT_EQ(payments.CanPay(terms).missing, (RewardCollection{{}, {{ItemId::Wood, 1}}, {}}));
    EXPECT_EQ(told, "") << "asking tells nobody";
    EXPECT_TRUE(Buy().Is(RefusalReason::TooExpensive));
    EXPECT_EQ(told, "WORKSHOP_POPUP_CANT_CRAFT ");
    EXPECT_EQ(hats, 0);
    EXPECT_EQ(player.Coins(), 150);

    player.Items().Give({ItemId::Wood, 2, 0}, ItemTransactionReason::None, false);
    EXPECT_TRUE(Buy().IsOk());
    EXPECT_EQ(paid, CostType::CurrencyAndIngredients);
    EXPECT_EQ(player.Coins(), 50);
    EXPECT_EQ(player.Items().GetAmount(ItemId::Wood), 1);
    EXPECT_EQ(changes, "Coins -100 VendorStore Hat; ");

    terms.refusal = {RefusalReason::Locked, "STR_LOCKED"};
    terms.cost = {};
    EXPECT_TRUE(Buy().Is(RefusalReason::Locked)) << "whatever it costs";
    EXPECT_EQ(hats, 1);
}

TEST_F(PaymentTest, AFaultInTheMiddleLeavesAllAsItWas)
{
    terms.cost = {.price = {Currency::Coins, 100}, .ingredients = {{ItemId::Wood, 3}}};
    player.SetCoins(100);
    player.Items().Give({ItemId::Wood, 3, 0}, ItemTransactionReason::None, false);
    isFaulty = true;
    int heard = 0;
    player.Hear<ItemRemovedEvent>([&](const auto&) { ++heard; });
    EXPECT_THROW(Buy(), std::runtime_error);
    EXPECT_EQ(player.Coins(), 100);
    EXPECT_EQ(player.Items().GetAmount(ItemId::Wood), 3);
    EXPECT_EQ(player.Record().equipmentData.paidSlotsBoughtAmount, 0) << "what the deed had begun";
    EXPECT_EQ(changes, "");
    EXPECT_EQ(heard, 0);

    isFaulty = false;
    EXPECT_TRUE(Buy().IsOk()) << "and it can be tried again";
    EXPECT_EQ(heard, 1);
}

TEST_F(PaymentTest, WhatIsMissingIsBoughtAndUsedUpInOneChange)
{
    SellMissing();
    terms.cost = {.price = {Currency::Coins, 500}, .ingredients = {{ItemId::Wood, 20}}};
    player.SetCoins(380);
    player.Items().Give({ItemId::Wood, 10, 0}, ItemTransactionReason::None, false);
    EXPECT_TRUE(Buy().Is(RefusalReason::TooExpensive));
    EXPECT_EQ(told, "") << "whoever sells it speaks";
    ASSERT_EQ(offers.size(), 1u);
    EXPECT_EQ(offers[0].missing, (RewardCollection{{{Currency::Coins, 120}}, {{ItemId::Wood, 10}}, {}}));
    EXPECT_EQ(offers[0].price, 32);

    SetGems(30);
    EXPECT_FALSE(offers[0].buy().IsOk());
    ASSERT_EQ(offers.size(), 2u) << "now the gems are missing";
    EXPECT_EQ(offers[1].missing, (RewardCollection{{{Gems, 2}}, {}, {}}));
    EXPECT_FALSE(offers[1].price) << "not for gems";
    EXPECT_EQ(player.Coins(), 380);

    SetGems(100);
    const auto buy = offers[0].buy;
    EXPECT_TRUE(buy().IsOk()) << "although the saddlebag has no room for the wood";
    EXPECT_FALSE(buy().IsOk()) << "a second touch";
    EXPECT_EQ(hats, 1);
    EXPECT_EQ(GetGems(), 68);
    EXPECT_EQ(player.Coins(), 0);
    EXPECT_EQ(player.Items().GetAmount(ItemId::Wood), 0);
    EXPECT_EQ(changes, "HardCurrency -32 LackOfResources Coins_120, Wood_10; Coins 120 LackOfResources Hat; "
                       "Coins -500 VendorStore Hat; ");
}

TEST_F(PaymentTest, AnOfferThatNoLongerHoldsIsMadeAnew)
{
    SellMissing();
    terms.cost = {.price = {Currency::Coins, 500}};
    player.SetCoins(380);
    SetGems(100);
    Buy();
    player.SetCoins(300); // gone meanwhile
    EXPECT_FALSE(offers[0].buy().IsOk());
    ASSERT_EQ(offers.size(), 2u);
    EXPECT_EQ(offers[1].price, 20);
    EXPECT_EQ(GetGems(), 100);

    player.SetCoins(600); // or he has come into money
    EXPECT_TRUE(offers[1].buy().IsOk());
    EXPECT_EQ(GetGems(), 100);
    EXPECT_EQ(player.Coins(), 100);

    terms.cost = {.price = {Currency::Coins, 500}};
    Buy();
    terms.refusal = {RefusalReason::TopLevel};
    EXPECT_TRUE(offers.back().buy().Is(RefusalReason::TopLevel));
    terms.refusal = {};
    stall.End();
    EXPECT_FALSE(offers.back().buy().IsOk()) << "whoever sold it is gone";
    EXPECT_EQ(GetGems(), 100);
    EXPECT_EQ(hats, 1);
}

TEST_F(PaymentTest, AVideoPaysWhenItWasWatched)
{
    TestVideos& videos = player.Get<TestVideos>();
    terms.cost = {.isVideo = true};
    videos.isAvailable = false;
    EXPECT_TRUE(payments.CanPay(terms).Is(RefusalReason::NoVideo));
    EXPECT_TRUE(Buy().Is(RefusalReason::NoVideo));
    videos.isAvailable = true;
    const auto watch = [&](auto end) {
        EXPECT_TRUE(Buy().Is(RefusalReason::Paying));
        const RewardedVideo video = videos.video;
        EXPECT_TRUE(Buy().Is(RefusalReason::Paying)) << "a second touch shows no second video";
        EXPECT_EQ(videos.video.ended, video.ended);
        end();
        return hats;
    };
    EXPECT_EQ(watch([&] { videos.BreakOff(); }), 0);
    EXPECT_EQ(watch([&] { videos.video.ended.Resolve(); }), 0);
    const RewardedVideo unpaid = videos.video;
    EXPECT_EQ(watch([&] { videos.EndWatched(); }), 1);
    unpaid.earned.Resolve();
    EXPECT_EQ(hats, 2) << "the reward of the one before came late";
    hats = 1;
    EXPECT_EQ(paid, CostType::Ad);
    EXPECT_EQ(videos.placement, "Hat");
    EXPECT_EQ(watch([&] {
                  stall.End();
                  videos.EndWatched();
              }),
              1);
}

TEST_F(PaymentTest, RealMoneyIsAMatterOfTheStore)
{
    terms.cost = {.purchaseId = PurchaseId::GemsPack2};
    terms.purchaseType = PurchaseType::ShopCurrencyPack;
    EXPECT_TRUE(Buy().Is(RefusalReason::NoStore));
    std::string started;
    player.Take<StartPurchaseRequest>([&](const auto& event) {
        started = std::string(NameOf(event.purchaseId)) + " " + std::string(NameOf(event.purchaseType)) + event.id;
    });
    EXPECT_TRUE(Buy().Is(RefusalReason::Paying));
    EXPECT_EQ(started, "GemsPack2 ShopCurrencyPackHat");
    EXPECT_EQ(hats, 0) << "handed over by the store, once it is paid";
}
