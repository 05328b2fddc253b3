#include "engine/ui/UiText.hpp"
#include "game/actors/AutoLootable.hpp"
#include "game/actors/WorldItem.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/playerdata/items/ItemUseService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "game/world/delivery/CattleYard.hpp"
#include "game/world/zones/AutomaticItemTransfer.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

TEST(Homecoming, EachYardHasATrunkThatEmptiesTheSaddlebag)
{
    for (const char* const country : {"PrairiesLevel", "MountainsLevel", "DesertLevel", "JungleLevel"})
    {
        SCOPED_TRACE(country);
        PlayedGame game(country);
        auto& items = game.Get<ItemsService>();
        constexpr ItemContainerType Saddlebag[] = {ItemContainerType::Saddlebag};
        items.Give({ItemId::Feather_Common, 5, 0}, ItemTransactionReason::None, false, Saddlebag);
        Vector2 trunk(0);
        game.GetWorld().ForEach<AutomaticItemTransfer>([&](const AutomaticItemTransfer& each) {
            if (each.GetObject().GetName() == "Trunk")
                trunk = each.GetObject().GetPosition();
        });
        GameObject& hero = game.GetHero()->GetObject();
        hero.SetPosition(trunk + Vector2(0, -5)); // he may have arrived beside it
        game.Wait(0.1f);
        hero.SetPosition(trunk + Vector2(0, -0.8f));
        EXPECT_TRUE(
            game.Until(1, [&] { return items.GetAmount(ItemContainerType::Trunk, ItemId::Feather_Common) == 5; }));
    }
}

// What was on the mule's rope when its level ended is paid for in the next one, and stands in the yard once.
TEST(Homecoming, ANewKindFromTheMuleStandsInTheYardOnce)
{
    PlayedGame game("PrairiesPredatorCaveArea1");
    PlayerData& record = game.Get<IPlayerDataService>().GetPlayerData();
    record.inventoryData.muleEntitiesToDeliver = {NonPlayerEntityId::Cow1};
    constexpr auto KindOfNewerGame = static_cast<NonPlayerEntityId>(999999);
    record.progressionData.cattleYardPlayerDataList = {{BiomeId::Prairies, {{1, KindOfNewerGame}}}};
    const Promise<> level = game.Get<LevelLoadingService>().LoadLevel({.level = "PrairiesLevel"});
    ASSERT_TRUE(game.Until(20, [&] { return level.IsResolved(); }));
    game.Wait(1);
    int cows = 0;
    game.GetWorld().ForEach<CattleEntity>([&](const CattleEntity& cow) {
        cows += cow.GetId() == NonPlayerEntityId::Cow1 && cow.GetObject().FindInParents<CattleYard>() ? 1 : 0;
    });
    EXPECT_EQ(cows, 1);
}

TEST(Homecoming, LyingItemsSayHowManyTheyAre)
{
    PlayedGame game;
    const Vector2 there = game.GetHero()->GetPosition() + Vector2(4, 0);
    for (const auto& [amount, reason] :
         {std::pair(3, ItemSpawnReason::Default), std::pair(1, ItemSpawnReason::InventoryDrop)})
    {
        game.Get<EventManager>().Ask(
            SpawnItemEvent{.itemId = ItemId::Wood, .amount = amount, .position = there, .reason = reason});
        game.NextFrame();
        int items = 0;
        game.GetWorld().ForEach<WorldItem>([&](const WorldItem& item) {
            ++items;
            const GameObject& object = item.GetObject();
            EXPECT_EQ(object.FindInChildren<UiText>(Search::All)->GetObject().IsActive(), amount > 1);
            EXPECT_EQ(object.FindInChildren<AutoLootable>(Search::All)->IsLootable(),
                      reason == ItemSpawnReason::Default);
            item.GetObject().Destroy();
        });
        EXPECT_EQ(items, 1);
        game.NextFrame();
    }
}

// One tap on a pocket puts a whole stack on the ground. What he picks up again is his once; what he leaves there is in
// his trunk as soon as the level has ended.
TEST(Homecoming, WhatHeDroppedAndLeftIsInTheTrunk)
{
    PlayedGame game;
    auto& items = game.Get<ItemsService>();
    const auto& dropped = game.Get<IPlayerDataService>().GetPlayerData().inventoryData.droppedItemStacks;
    constexpr ItemContainerType Saddlebag[] = {ItemContainerType::Saddlebag};
    const auto drop = [&](ItemId item) {
        items.Give({item, 5}, ItemTransactionReason::None, false, Saddlebag);
        EXPECT_TRUE(game.Get<ItemUseService>().Drop({ItemContainerType::Saddlebag, 0}).IsOk());
        EXPECT_EQ(items.GetAmount(item), 0);
    };
    GameObject& hero = game.GetHero()->GetObject();
    const Vector2 place = hero.GetPosition();
    drop(ItemId::MeatSteak);
    hero.SetPosition(place + Vector2(0, -4));
    game.Wait(1);
    hero.SetPosition(place);
    EXPECT_TRUE(game.Until(3, [&] { return items.GetAmount(ItemId::MeatSteak) == 5; }));
    EXPECT_TRUE(dropped.empty());
    items.Take({ItemId::MeatSteak, 5}, ItemTransactionReason::None);

    drop(ItemId::Hide_Common);
    EXPECT_EQ(dropped.size(), 1);
    const Promise<> left = game.Get<LevelLoadingService>().LoadLevel({.level = "PrairiesPredatorCaveArea1"});
    ASSERT_TRUE(game.Until(20, [&] { return left.IsResolved(); }));
    EXPECT_EQ(items.GetAmount(ItemContainerType::Trunk, ItemId::Hide_Common), 5);
    EXPECT_TRUE(dropped.empty());
}
