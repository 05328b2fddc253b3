#include "game/world/delivery/CattleYardService.hpp"

#include "game/config/rows/CreatureRows.hpp"
#include "game/contracts/Actors.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/Player.hpp"

#include <gtest/gtest.h>

using enum NonPlayerEntityId;

// What the mule had on its rope when the game ended may be from several countries, or of a kind that is no more.
TEST(CattleYardServiceTest, WhatTheMuleBroughtIsPaidAndGoesHome)
{
    Player player;
    PlayerData& record = player.Record();
    record.progressionData.cattleYardPlayerDataList = {{BiomeId::Prairies, {{2, Cow1}}}};
    player.SetCoins(0);
    ByHand<CattleYardService> yards;
    yards.Take(player.GetScope());
    std::vector<std::string> told;
    player.Hear<CattleCollectedEvent>([&](const CattleCollectedEvent& event) {
        told.push_back(std::string(NameOf(event.biomeId)) + " " + std::string(NameOf(event.nonPlayerEntityId)) + " " +
                       std::to_string(event.startAmount) + "+" + std::to_string(event.amount));
    });

    yards.CollectPendingCattle({Turkey1, Cow1, Deer1, static_cast<NonPlayerEntityId>(123456), Turkey1, Cow1});

    // Kinds that are new to a yard come last.
    EXPECT_EQ(told, (std::vector<std::string>{"Prairies Cow1 2+2", "Prairies Turkey1 0+2", "Mountains Deer1 0+1"}));
    const auto& creatures = player.Get<const Config>().creatures;
    EXPECT_EQ(player.Coins(),
              2 * creatures.Find(Turkey1)->collectReward.amount + 2 * creatures.Find(Cow1)->collectReward.amount);
    ASSERT_EQ(yards.GetCattle(BiomeId::Prairies).size(), 2u);
    EXPECT_EQ(yards.GetCattle(BiomeId::Prairies)[0].collectedAmount, 4);

    EXPECT_TRUE(yards.IsCaught(Deer1));
    EXPECT_FALSE(yards.IsCaught(Deer2));
    EXPECT_TRUE(yards.HasUnseen(BiomeId::Mountains));
    yards.MarkAsSeen({Deer1});
    EXPECT_FALSE(yards.HasUnseen(BiomeId::Mountains));
    EXPECT_TRUE(yards.IsUnseen(Turkey1));
}
