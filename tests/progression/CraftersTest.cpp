#include "game/progression/CraftersService.hpp"

#include "game/config/rows/HomeRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "game/playerdata/saddlebag/SaddlebagService.hpp"
#include "game/progression/LevelProgressionService.hpp"
#include "game/progression/RecipeGameplayUIService.hpp"
#include "game/progression/buildings/BuildingsService.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/PlayedGame.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

namespace
{
struct Crafters : testing::Test
{
    PlayedGame game;
    EventManager& events = game.Get<EventManager>();
    ItemsService& items = game.Get<ItemsService>();
    PlayerData& record = game.Get<IPlayerDataService>().GetPlayerData();
    CraftersService& crafters = game.Get<CraftersService>();

    Crafters() { ReachLevel(2); }

    void ReachLevel(int level)
    {
        while (game.Get<IExperienceService>().GetLevel() < level)
            events.Ask(GainExperienceEvent{10, ExperienceReason::Cheat});
    }
    CraftingRecipeStackInfo& Find(ItemId item) { return *crafters.FindRecipe(item); }
    void GiveMaterial(ItemId item, int times = 1)
    {
        for (const ItemAmount& part : Find(item).ingredients)
            items.Give({part.itemId, part.amount * times, 0}, {}, false);
    }
    void PassOffline(TimeSpan time)
    {
        auto& calendar = game.Get<TimeProviderService>();
        calendar.SetTimeOffset(TimeSpan{calendar.GetTimeOffset().ticks + time.ticks});
    }
    // The same record as the next start of the game finds it.
    void StartAnew(ByHand<CraftersService>& next)
    {
        next.Take(game.GetScope());
        next.Initialize();
    }
};
} // namespace

TEST_F(Crafters, OneThingAtATimeIsPaidMadeAndTaken)
{
    CraftingRecipeStackInfo& axe = Find(ItemId::Axe1);
    EXPECT_TRUE(crafters.Craft(axe).Is(RefusalReason::TooExpensive));
    GiveMaterial(ItemId::Axe1);
    GiveMaterial(ItemId::Pick1);
    EXPECT_TRUE(crafters.Craft(axe).IsOk());
    EXPECT_FALSE(crafters.HasIngredients(axe));
    EXPECT_TRUE(crafters.Craft(Find(ItemId::Pick1)).Is(RefusalReason::Busy));
    EXPECT_TRUE(crafters.HasIngredients(Find(ItemId::Pick1))) << "who is refused pays nothing";
    EXPECT_EQ(crafters.Claim(axe), 0);

    int claimed = 0;
    events.Listen<CraftingRecipeClaimedEvent>(game, [&](const auto& event) { claimed += event.amountClaimed; });
    EXPECT_TRUE(game.Until(5, [&] { return crafters.CountReady(axe) == 1; }));
    EXPECT_FALSE(crafters.IsCrafting(CrafterId::Workbench));
    EXPECT_EQ(crafters.Claim(axe), 1);
    EXPECT_EQ(crafters.Claim(axe), 0);
    EXPECT_EQ(claimed, 1);
}

TEST_F(Crafters, WhatFindsNoRoomWaitsOn)
{
    ReachLevel(9);
    CraftingRecipeStackInfo& thread = Find(ItemId::Thread);
    crafters.SetStackAmount(thread, 5);
    record.itemCraftingData.readyToClaimRecipeStacksByCrafterId[thread.crafterId] = {{thread.recipe->id, 5}};
    const int limit = items.GetInfo(ItemId::Thread).item->maxStackAmount;
    for (ItemStack& stack : record.inventoryData.saddlebagItemStacks)
        stack = {ItemId::Thread, limit, 0};
    EXPECT_EQ(crafters.Claim(thread), 0);
    record.inventoryData.saddlebagItemStacks[0].amount = limit - 2;
    int claimed = 0;
    events.Listen<CraftingRecipeClaimedEvent>(game, [&](const auto& event) { claimed += event.amountClaimed; });
    EXPECT_EQ(crafters.Claim(thread), 2);
    EXPECT_EQ(crafters.CountReady(thread), 3);
    EXPECT_EQ(thread.stackAmount, 3);
    EXPECT_EQ(claimed, 0) << "not all of it was taken";
    record.inventoryData.saddlebagItemStacks[1] = {};
    EXPECT_EQ(crafters.Claim(thread), 3);
    EXPECT_EQ(claimed, 3);
}

TEST_F(Crafters, WorkGoesOnWhileTheGameIsClosed)
{
    GiveMaterial(ItemId::Axe1);
    EXPECT_TRUE(crafters.Craft(Find(ItemId::Axe1)).IsOk());
    PassOffline(TimeSpan::FromDays(1));
    ByHand<CraftersService> next;
    StartAnew(next);
    EXPECT_FALSE(next.IsCrafting(CrafterId::Workbench));
    EXPECT_EQ(next.CountReady(*next.FindRecipe(ItemId::Axe1)), 1);
}

TEST_F(Crafters, ACalendarThatWasAheadHoldsNobodyUp)
{
    PassOffline(TimeSpan::FromDays(365));
    GiveMaterial(ItemId::Axe1);
    EXPECT_TRUE(crafters.Craft(Find(ItemId::Axe1)).IsOk());
    PassOffline(TimeSpan::FromDays(-365));
    crafters.OnApplication(ApplicationNotice::Resume);
    EXPECT_TRUE(game.Until(5, [&] { return crafters.CountReady(Find(ItemId::Axe1)) == 1; }));
}

TEST_F(Crafters, ARecipeThatTheBalanceHasNoMoreBlocksNobody)
{
    ExpectLog("The balance has no recipe \"Teapot\" any more");
    record.itemCraftingData.Start(CrafterId::Workbench, {"Teapot", 2}, DateTime::From(2030, 1, 1));
    record.itemCraftingData.newUnseenCraftingRecipesNotebook = {"Teapot"};
    ByHand<CraftersService> next;
    StartAnew(next);
    EXPECT_FALSE(next.IsCrafting(CrafterId::Workbench));
    EXPECT_FALSE(next.IsAnyReady(CrafterId::Workbench));
    EXPECT_EQ(record.itemCraftingData.CountReady(CrafterId::Workbench, "Teapot"), 2) << "it may come back";
    EXPECT_FALSE(next.IsAnyNewInNotebook());
}

// Each minute begun costs the same, and a job that is over by itself costs nothing.
TEST_F(Crafters, GemsEndTheWait)
{
    EXPECT_TRUE(crafters.Skip(CrafterId::Workbench).Is(RefusalReason::NotThere));
    ReachLevel(9);
    CraftingRecipeStackInfo& thread = Find(ItemId::Thread);
    crafters.SetStackAmount(thread, 10);
    GiveMaterial(ItemId::Thread, 10);
    EXPECT_TRUE(crafters.Craft(thread).IsOk());
    const CurrencyAmount price = crafters.GetSkipTerms(CrafterId::Workbench).cost.price;
    const auto minutes = static_cast<std::int64_t>(std::ceil(crafters.GetCraftingSeconds(thread) / 60));
    EXPECT_EQ(price, (CurrencyAmount{Currency::HardCurrency, minutes}));
    auto& purse = game.Get<IPlayerCurrencyService>();
    purse.Change({Currency::HardCurrency, 100}, {});
    const std::int64_t gems = purse.GetAmount(Currency::HardCurrency);
    EXPECT_TRUE(crafters.Skip(CrafterId::Workbench).IsOk());
    EXPECT_EQ(purse.GetAmount(Currency::HardCurrency), gems - minutes);
    EXPECT_EQ(crafters.CountReady(thread), 10);
}

TEST_F(Crafters, OnlyWhatOpensInPlayIsNewAndOnlyUntilItIsLookedAt)
{
    EXPECT_FALSE(crafters.IsAnyNewInWorkshop(CrafterId::Workbench));
    ReachLevel(3);
    CraftingRecipeStackInfo& bow = Find(ItemId::Bow1);
    EXPECT_TRUE(crafters.IsNewInWorkshop(bow) && crafters.IsNewInNotebook(bow));
    const CrafterCategory seen[] = {CrafterCategory::Workbench};
    crafters.MarkSeenInWorkshop(CrafterId::Workbench, seen);
    EXPECT_FALSE(crafters.IsAnyNewInWorkshop(CrafterId::Workbench));
    EXPECT_TRUE(crafters.IsNewInNotebook(bow));

    // Its level is reached long before its building.
    CraftingRecipeStackInfo& plank = Find(ItemId::WoodPlank_Prairies);
    EXPECT_TRUE(plank.isLevelUnlocked && !plank.IsUnlocked() && !crafters.IsNewInNotebook(plank));
    const BuildingUpgradeLock lock = plank.recipe->buildingUpgradeLock;
    record.buildingsData.buildingsLevel[lock.buildingId] = lock.upgradeLevel;
    events.Raise(BuildingUpgradedEvent{lock.buildingId, lock.upgradeLevel});
    EXPECT_TRUE(plank.IsUnlocked() && crafters.IsNewInNotebook(plank));
}

TEST_F(Crafters, APinnedRecipeGoesWhenTheWorkBegins)
{
    auto& pins = game.Get<RecipeGameplayUIService>();
    const PinnedRecipe axe{.itemId = ItemId::Axe1}, yard{.buildingId = BuildingId::YardPrairies};
    pins.Toggle(yard);
    EXPECT_EQ(pins.GetPinned(), yard);
    pins.Toggle(axe);
    EXPECT_EQ(pins.GetPinned(), axe);
    EXPECT_EQ(pins.FindPinnedData()->ingredients, Find(ItemId::Axe1).ingredients);
    pins.Pin({.itemId = ItemId::Twigs});
    EXPECT_EQ(pins.GetPinned(), axe) << "nobody makes twigs";
    const ItemAmount part = Find(ItemId::Axe1).ingredients.front();
    EXPECT_EQ(pins.CountMissing(part.itemId), part.amount);
    GiveMaterial(ItemId::Axe1);
    EXPECT_EQ(pins.CountMissing(part.itemId), 0);
    EXPECT_TRUE(crafters.Craft(Find(ItemId::Axe1)).IsOk());
    EXPECT_FALSE(pins.GetPinned());
}

TEST_F(Crafters, ItsPinComesBackWhileTheMissionWantsMore)
{
    auto& pins = game.Get<RecipeGameplayUIService>();
    const PinnedRecipe planks{.itemId = ItemId::WoodPlank_Prairies};
    record.hintTutorialData.currentHintTutorialStep = HintTutorialStep::Complete;
    record.buildingsData.buildingsLevel[BuildingId::WorkStationSaw] = 1;
    events.Raise(BuildingUpgradedEvent{BuildingId::WorkStationSaw, 1});
    ReachLevel(9);
    CraftingRecipeStackInfo& stack = Find(planks.itemId);
    const auto make = [&](int amount) {
        GiveMaterial(planks.itemId, amount);
        crafters.SetStackAmount(stack, amount);
        EXPECT_TRUE(crafters.Craft(stack).IsOk());
        EXPECT_FALSE(pins.GetPinned());
        record.itemCraftingData.Complete(stack.crafterId);
        EXPECT_EQ(crafters.Claim(stack), amount);
    };
    game.Get<PlayerJourneyService>().AssignJourneyMissionWithId("CraftPlanks"); // six
    EXPECT_EQ(pins.GetPinned(), planks);
    pins.Pin({.itemId = ItemId::Axe1}); // his own
    GiveMaterial(ItemId::Axe1);
    EXPECT_TRUE(crafters.Craft(Find(ItemId::Axe1)).IsOk());
    EXPECT_EQ(pins.GetPinned(), planks);
    const auto countNeeded = [&] {
        return pins.FindPinnedData()->ingredients.front().amount;
    };
    EXPECT_EQ(countNeeded(), 6 * stack.ingredients.front().amount);
    make(2);
    EXPECT_EQ(pins.GetPinned(), planks);
    EXPECT_EQ(countNeeded(), 4 * stack.ingredients.front().amount);
    make(4);
    EXPECT_FALSE(pins.GetPinned());

    game.Get<PlayerJourneyService>().AssignJourneyMissionWithId("BuildLoom");
    EXPECT_EQ(pins.GetPinned(), PinnedRecipe{.buildingId = BuildingId::WorkStationLoom});
    record.buildingsData.buildingsLevel[BuildingId::WorkStationLoom] = 1;
    events.Raise(BuildingUpgradedEvent{BuildingId::WorkStationLoom, 1});
    EXPECT_FALSE(pins.GetPinned()) << "nobody asked for its next level";
}
