#include "game/playerdata/mule/MuleService.hpp"

#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/Player.hpp"

#include <gtest/gtest.h>

namespace
{
struct Actions : IGameActionsService
{
    int GetTimesTriggered(const std::string& id) const override { return id == triggered; }
    std::string triggered;
};
} // namespace

TEST(MuleTest, CarriesAsMuchAsTheSaddlebagAndEmptiesItselfIntoTheTrunk)
{
    Player player;
    Actions actions;
    ByHand<MuleService> mules;
    mules.Take(player.GetScope(), actions);
    std::vector<CompanionId> unlocked;
    mules.unlocked.Listen(player, [&](CompanionId mule) { unlocked.push_back(mule); });
    EXPECT_FALSE(mules.IsUnlocked(CompanionId::Mule) || mules.IsUnlocked(CompanionId::MulePremium));
    actions.triggered = player.Get<const Config>().featureSettings.unlockMuleTrigger;
    player.Get<EventManager>().Raise(GameActionTriggeredEvent{actions.triggered, 1});
    player.Get<RewardService>().Give(AbstractRewardAmount{AbstractRewardId::SuperMule, 1}, {});
    EXPECT_TRUE(mules.IsUnlocked(CompanionId::Mule) && mules.IsUnlocked(CompanionId::MulePremium));
    EXPECT_EQ(unlocked, (std::vector{CompanionId::Mule, CompanionId::MulePremium}));

    auto& items = player.Items();
    player.Record().inventoryData.muleItemStacks = {{ItemId::Hide_Common, 5, 0}, {ItemId::Axe1, 1, 0}};
    mules.SetUp(CompanionId::Mule);
    EXPECT_EQ(items.GetStacks(ItemContainerType::Mule).size(), items.GetStacks(ItemContainerType::Saddlebag).size());
    EXPECT_EQ(items.GetAmount(ItemContainerType::Trunk, ItemId::Hide_Common), 5);
    EXPECT_EQ(items.GetAmount(ItemContainerType::Mule, ItemId::Axe1), 1) << "only what goes by itself";

    player.SetCoins(100000);
    EXPECT_TRUE(player.Get<SaddlebagService>().BuySlot().IsOk());
    EXPECT_EQ(items.GetStacks(ItemContainerType::Mule).size(), items.GetStacks(ItemContainerType::Saddlebag).size());
    EXPECT_TRUE(items.GetStacks(ItemContainerType::MulePremium).empty()) << "it has not come yet";
}
