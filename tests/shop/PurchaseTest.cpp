#include "game/contracts/ScreenMessages.hpp"
#include "tests/support/StoreRun.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

namespace
{
struct PurchaseTest : testing::Test
{
    // Another start of the game, in place of the one that runs.
    void Restart()
    {
        run.reset();
        run = std::make_unique<StoreRun>(folder.GetPath());
        ASSERT_TRUE(run->Start());
    }
    void SetUp() override
    {
        Restart();
        run->Resume();
    }
    std::int64_t GetPacks() { return run->GetGems() / StoreRun::GemsInAPack; }

    TemporaryFolder folder;
    std::unique_ptr<StoreRun> run;
};
} // namespace

TEST_F(PurchaseTest, EachEndOfAPurchaseLeavesWhatItShould)
{
    ExpectLog("ShowToastMessageEvent");
    const struct
    {
        const char* answer;
        std::int64_t packs;
        std::size_t intents;
    } cases[] = {{"Purchase=Yes:2", 1, 0},       {"Purchase=Yes:2:thread", 1, 0}, {"Purchase=No", 0, 0},
                 {"Purchase=Declined", 0, 0},    {"Purchase=Failed", 0, 0},       {"Purchase=Never", 0, 1},
                 {"Purchase=Yes:2:thread", 1, 0}};
    for (const auto& [answer, packs, intents] : cases)
    {
        run->GetGems() = 0;
        run->script.SetReaction(answer);
        run->Buy();
        run->Buy(PurchaseId::GemsPack2); // one at a time
        run->Settle();
        EXPECT_EQ(GetPacks(), 0) << answer;
        run->game.main.Await(run->game.main.calls.Wait(Clock::Real, 200));
        EXPECT_FALSE(run->module.IsBusy()) << answer;
        EXPECT_EQ(GetPacks(), packs) << answer;
        EXPECT_EQ(run->GetPurchases().pendingPurchases.size(), intents) << answer;
        EXPECT_EQ(run->CountOpen(), 0) << answer;
    }
}

// He is told what is so, and the store is not asked for what could not be noted.
TEST_F(PurchaseTest, NothingIsBoughtOnAFullDevice)
{
    ExpectLog("The record is not saved on the device");
    std::string told;
    run->game.scope->Get<EventManager>().TakeFor<ShowToastMessageEvent>(
        run->purchases, [&](const ShowToastMessageEvent& toast) { told = toast.key; });
    const auto obstacle = folder / (std::string(PlayerDataService::FileName) + ".new");
    std::filesystem::create_directories(obstacle / "inside");
    run->Buy();
    run->Settle();
    EXPECT_EQ(told, "TOAST_GAME_NOT_SAVED");
    EXPECT_EQ(run->CountPaid(), 0);
    std::filesystem::remove_all(obstacle);
    run->Buy();
    run->Settle();
    EXPECT_EQ(GetPacks(), 1);
}

TEST_F(PurchaseTest, WhatWasPaidInALostCopyIsHandedOverOnce)
{
    for (int start = 0; start < 2; ++start)
    {
        run->GetPurchases().owedProducts["payment"] = PurchaseId::GemsPack1;
        ASSERT_TRUE(run->game.Record().SaveLocalNow());
        Restart();
        run->Resume();
        EXPECT_EQ(GetPacks(), 1);
        EXPECT_TRUE(run->GetPurchases().owedProducts.empty());
    }
}

TEST_F(PurchaseTest, WhatIsPaidLaterComesWithTheMoney)
{
    ExpectLog("ShowToastMessageEvent");
    run->script.SetReaction("Purchase=Later");
    run->Buy();
    run->Settle();
    EXPECT_FALSE(run->module.IsBusy());
    EXPECT_EQ(GetPacks(), 0);
    run->game.main.Await(run->game.main.calls.Wait(Clock::Real, 61));
    run->Settle();
    EXPECT_EQ(GetPacks(), 1) << "in the middle of a ride";
    EXPECT_TRUE(run->GetPurchases().pendingPurchases.empty());

    run->Buy();
    run->Settle();
    Restart();
    EXPECT_EQ(GetPacks(), 1);
    run->Resume();
    run->game.main.Await(run->game.main.calls.Wait(Clock::Real, 200)); // this run's clock begins anew
    EXPECT_EQ(GetPacks(), 2) << "in another run";

    run->script.SetReaction("Purchase=Later");
    run->script.SetReaction("LatePayment=No");
    std::string told;
    run->game.scope->Get<EventManager>().TakeFor<ShowToastMessageEvent>(
        run->tracker, [&](const ShowToastMessageEvent& message) { told = message.key; });
    run->Buy();
    run->game.main.Await(run->game.main.calls.Wait(Clock::Real, 62));
    run->Settle();
    EXPECT_EQ(told, "TOAST_PAYMENT_REFUSED") << "he would wait for ever";
    run->script.SetReaction("Purchase=Yes");
    run->Buy();
    run->Settle();
    EXPECT_EQ(GetPacks(), 3) << "refused, and the next try works";
    EXPECT_EQ(run->CountPaid(), 3);
}

// As long as he likes, whether the game stands still behind it or goes on.
TEST_F(PurchaseTest, WhoTakesHisTimeInTheStoresDialogIsToldNothingWrong)
{
    std::string told;
    run->game.scope->Get<EventManager>().TakeFor<ShowToastMessageEvent>(
        run->tracker, [&](const ShowToastMessageEvent& message) { told += message.key; });
    run->script.SetReaction("Purchase=No:100");
    run->Buy();
    run->Settle();
    run->game.main.time.Pass(120);
    run->Settle();
    run->Settle(); // the answer comes with the first frame
    EXPECT_FALSE(run->module.IsBusy());
    EXPECT_EQ(told, "");
    run->Buy();
    run->game.main.Await(run->game.main.calls.Wait(Clock::Real, 120));
    EXPECT_EQ(told, "TOAST_PAYMENT_AWAITED") << "and not that it fell through: he did not want it";
    EXPECT_TRUE(run->GetPurchases().pendingPurchases.empty());
}

TEST_F(PurchaseTest, WhatWasNotBoughtIsToldWithItsPriceAndTheReason)
{
    std::string told;
    run->game.scope->Get<EventManager>().Listen<TrackedEvent>(run->tracker, [&](const TrackedEvent& event) {
        if (event.eventName == "SHOP_PURCHASE_FAILED")
            told = ToText(event.eventData.Get("price")) + " " + ToText(event.eventData.Get("reason"));
    });
    run->script.SetReaction("Purchase=No");
    run->Buy(PurchaseId::GemsPack5);
    run->Settle();
    EXPECT_EQ(told, "39.99 STORE_ERROR_USER_CANCELLED");
}

// Money that is awaited makes nobody a payer, and the first that comes is told as the first.
TEST_F(PurchaseTest, TheStatisticsCountWhatWasPaid)
{
    ExpectLog("ShowToastMessageEvent");
    int firsts = 0;
    run->game.scope->Get<EventManager>().Listen<TrackedEvent>(
        run->tracker, [&](const TrackedEvent& event) { firsts += event.eventName == "UNIQUE_FIRST_PURCHASE"; });
    const struct
    {
        const char *purchase, *later;
        int counted;
    } cases[] = {{"Purchase=Never", "LatePayment=Yes", 0}, {"Purchase=Later", "LatePayment=No", 0},
                 {"Purchase=No", "LatePayment=Yes", 0},    {"Purchase=Later", "LatePayment=Yes", 1},
                 {"Purchase=Later", "LatePayment=No", 1},  {"Purchase=Yes", "LatePayment=Yes", 2}};
    int before = 0;
    for (const auto& [purchase, later, counted] : cases)
    {
        run->script.SetReaction(purchase);
        run->script.SetReaction(later);
        run->Buy();
        run->game.main.Await(run->game.main.calls.Wait(Clock::Real, 50));
        if (std::string_view(purchase) == "Purchase=Later")
        {
            EXPECT_EQ(run->tracker.GetUserData().purchaseCount, before) << purchase << ", " << later;
        }
        run->game.main.Await(run->game.main.calls.Wait(Clock::Real, 20));
        EXPECT_EQ(run->tracker.GetUserData().purchaseCount, counted) << purchase << ", " << later;
        before = counted;
    }
    EXPECT_EQ(firsts, 1);
}

TEST_F(PurchaseTest, AClosedStoreLosesNothingThatWasPaid)
{
    ExpectLog("GemsPack1 was paid and not handed over");
    ExpectLog("ShowToastMessageEvent");
    ExpectLog("The store is closed");
    run->handsOver = false;
    run->Buy();
    run->Settle();
    EXPECT_EQ(GetPacks(), 0) << "what gives nothing is undone";
    EXPECT_EQ(run->CountOpen(), 1) << "and not confirmed";

    run->script.SetReaction("Store=Failed");
    run.reset();
    run = std::make_unique<StoreRun>(folder.GetPath());
    run->script.SetReaction("Store=Failed");
    ASSERT_TRUE(run->Start());
    run->Resume();
    EXPECT_EQ(run->purchases.GetPrice(PurchaseId::GemsPack1), "");
    EXPECT_EQ(GetPacks(), 0);
    run->script.SetReaction("Store=Yes");
    run->Buy(PurchaseId::GemsPack2); // asks for the store again
    run->Settle();
    EXPECT_EQ(run->purchases.GetPrice(PurchaseId::GemsPack1), "€ 1.99");
    EXPECT_EQ(GetPacks(), 1) << "and what waited is there";

    Restart();
    run->Resume();
    EXPECT_EQ(run->purchases.GetPrice(PurchaseId::GemsPack1), "€ 1.99");
    EXPECT_EQ(GetPacks(), 1);
    EXPECT_EQ(run->CountOpen(), 0);
    Restart();
    run->Resume();
    EXPECT_EQ(GetPacks(), 1) << "once";
}

TEST_F(PurchaseTest, WhatWasBoughtForGoodIsRestoredOnAnEmptyRecord)
{
    std::string horses;
    const auto sellHorse = [&] {
        run->purchases.RegisterPurchaseTypePayoutHandler(PurchaseType::OldOffer,
                                                         [&](const std::string& id, PurchaseId) {
                                                             horses += id + " ";
                                                             return true;
                                                         });
    };
    sellHorse();
    run->Buy(PurchaseId::GemsPack1);
    run->Settle();
    run->purchases.MakePurchase(PurchaseId::SpecialOffer1, PurchaseType::OldOffer, "SuperHorseOffer",
                                PurchaseReason::Trial);
    run->Settle();
    EXPECT_EQ(horses, "SuperHorseOffer ");
    const auto restore = [&] {
        return run->game.main.Await(run->module.RestorePurchasesAsync()).Result();
    };
    EXPECT_EQ(restore().purchases.size(), 1u);
    EXPECT_EQ(horses, "SuperHorseOffer ") << "he has it already";

    run->GetPurchases() = {};
    run->GetGems() = 0;
    EXPECT_EQ(restore().result, ERestoreResult::SUCCESSFUL);
    EXPECT_EQ(horses, "SuperHorseOffer SuperHorseOffer ");
    EXPECT_EQ(GetPacks(), 0) << "gems were used up";
}

TEST_F(PurchaseTest, WhoOwnsItByTheStoresWordIsToldUnlessItComes)
{
    std::string told;
    run->game.scope->Get<EventManager>().TakeFor<ShowToastMessageEvent>(
        run->tracker, [&](const ShowToastMessageEvent& toast) { told += toast.key; });
    int horses = 0;
    run->purchases.RegisterPurchaseTypePayoutHandler(PurchaseType::OldOffer, [&](const std::string&, PurchaseId) {
        ++horses;
        return true;
    });
    const auto buy = [&] {
        run->purchases.MakePurchase(PurchaseId::SpecialOffer1, PurchaseType::OldOffer, "SuperHorseOffer",
                                    PurchaseReason::Trial);
        run->Settle();
    };
    buy();
    run->GetPurchases() = {};
    buy();
    EXPECT_EQ(horses, 2) << "restored";
    EXPECT_EQ(told, "");
    buy();
    EXPECT_EQ(horses, 2);
    EXPECT_EQ(told, "TOAST_OWNED_BY_STORE");
}

TEST_F(PurchaseTest, ASlowStoreStillKnowsWhatIsForGood)
{
    ExpectLog("SpecialOffer1 was paid and not handed over");
    ExpectLog("ShowToastMessageEvent");
    const auto sellHorse = [&](bool isGiven) {
        run->purchases.RegisterPurchaseTypePayoutHandler(PurchaseType::OldOffer,
                                                         [isGiven](const std::string&, PurchaseId) { return isGiven; });
    };
    sellHorse(false);
    run->purchases.MakePurchase(PurchaseId::SpecialOffer1, PurchaseType::OldOffer, "SuperHorseOffer",
                                PurchaseReason::Trial);
    run->Settle();
    ASSERT_EQ(run->CountOpen(), 1);

    run.reset();
    run = std::make_unique<StoreRun>(folder.GetPath());
    run->script.SetReaction("Store=Yes:20");
    ASSERT_TRUE(run->Start());
    sellHorse(true);
    run->Resume();
    EXPECT_EQ(run->CountOpen(), 1);
    run->game.main.Await(run->game.main.calls.Wait(Clock::Real, 25));
    EXPECT_EQ(run->CountOpen(), 0);
    EXPECT_EQ(run->GetPurchases().nonConsumablePurchases, std::vector<std::string>{"SpecialOffer1"});
}

TEST_F(PurchaseTest, PricesReadAsInTheCountryOfTheStore)
{
    const struct
    {
        const char* currency;
        std::int64_t price;
        char decimalMark;
        const char* text;
    } cases[] = {{"EUR", 1990000, ',', "€ 1,99"}, // as the store writes it
                 {"PLN", 1990000, ',', "1,99\u00A0PLN"},
                 {"CHF", 4500000, '.', "4.5\u00A0CHF"},
                 {"INR", 100000000, '.', "100\u00A0INR"}};
    for (const auto& [currency, price, decimalMark, text] : cases)
    {
        run.reset();
        run = std::make_unique<StoreRun>(folder.GetPath());
        run->store.currency = currency;
        run->store.price = price;
        run->device.decimalMark = decimalMark;
        ASSERT_TRUE(run->Start());
        EXPECT_EQ(run->purchases.GetPrice(PurchaseId::GemsPack1), text);
    }
}
