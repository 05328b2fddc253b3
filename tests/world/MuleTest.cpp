#include "engine/physics/Collider.hpp"
#include "engine/scene/Scene.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"
#include "game/levels/Commands.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/mule/MuleService.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "game/progression/StatsService.hpp"
#include "game/world/companions/MuleEntity.hpp"
#include "game/world/delivery/DeliverArea.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

namespace
{
struct Mule : testing::Test
{
    PlayedGame game;
    PlayerData& record = game.Get<IPlayerDataService>().GetPlayerData();
    MuleEntity* mule = nullptr;

    Mule()
    {
        game.Get<MuleService>().unlocked.Notify(CompanionId::Mule);
        game.Get<MuleService>().unlocked.Notify(CompanionId::Mule);
        const auto mules =
            game.Get<GameplayManagementService>().GetCurrentGameLevel()->GetObject().GetScene().FindAll<MuleEntity>();
        EXPECT_EQ(mules.size(), 1u) << "it comes once";
        mule = mules.at(0);
        EXPECT_TRUE(game.Until(5, [this] { return mule->GetState() == MuleEntity::MuleState::Idle; }));
    }
};
} // namespace

TEST_F(Mule, TakesTheHeaviestFromTheHeroAndIsPaidForThemAtHome)
{
    auto& lasso = game.GetHero()->GetLasso();
    for (const float x : {-1.0f, 0.5f, 1.5f})
        game.Add<CattleEntity>(NonPlayerEntityId::Cow1, {x, -1});
    EXPECT_TRUE(game.Until(30, [&] { return lasso.IsCarryingCattle(); }));
    EXPECT_TRUE(game.Until(30, [&] { return mule->IsLoaded(); }));
    EXPECT_FALSE(record.inventoryData.muleEntitiesToDeliver.empty()) << "a kill now loses none";
    const std::int64_t coins = game.Get<IPlayerCurrencyService>().GetAmount(Currency::Coins);
    EXPECT_TRUE(game.Until(60, [&] { return !mule->IsLoaded(); }));
    EXPECT_TRUE(record.inventoryData.muleEntitiesToDeliver.empty());
    EXPECT_GT(game.Get<IPlayerCurrencyService>().GetAmount(Currency::Coins), coins);
}

// The level goes on without him, and what the mule had on its way is at home when he arrives.
TEST_F(Mule, IsAtHomeWithItsCattleAfterAJourney)
{
    game.Add<CattleEntity>(NonPlayerEntityId::Turkey1, {1, -1});
    ASSERT_TRUE(game.Until(30, [&] { return mule->IsLoaded(); }));
    const std::int64_t coins = game.Get<IPlayerCurrencyService>().GetAmount(Currency::Coins);
    const Promise<> journey =
        game.Get<CommandController>().FastTravel(TrailhandSpawnLocationId::Ranch, LevelLoadReason::FastTravelMap);
    ASSERT_TRUE(game.Until(20, [&] { return journey.IsResolved(); }));
    game.Wait(1);
    EXPECT_FALSE(mule->IsLoaded());
    EXPECT_TRUE(record.inventoryData.muleEntitiesToDeliver.empty());
    EXPECT_GT(game.Get<IPlayerCurrencyService>().GetAmount(Currency::Coins), coins);
}

// A tree that grows there, or its own cattle: it stood nearly where it unloads, and for ever.
TEST_F(Mule, ComesBackToWhereItUnloadsWhenItIsPushedAway)
{
    const Vector2 place =
        game.Get<GameplayManagementService>().GetDeliverAreas().front()->GetMuleDeliveryPoint(CompanionId::Mule);
    game.GetHero()->GetObject().SetPosition(place + Vector2(0, -1.2f));
    game.Add<CattleEntity>(NonPlayerEntityId::Turkey1, {1, -1});
    ASSERT_TRUE(game.Until(
        30, [&] { return mule->IsLoaded() && mule->GetState() == MuleEntity::MuleState::FindDeliveryArea; }));
    mule->GetObject().SetPosition(place + Vector2(0, -3));
    EXPECT_TRUE(game.Until(10, [&] { return !mule->IsLoaded(); }));
}

TEST(DeliverAreas, WhoeverIsRopedInsideIsTakenAtOnce)
{
    PlayedGame game;
    const DeliverArea& area = *game.Get<GameplayManagementService>().GetDeliverAreas().front();
    game.GetHero()->GetObject().SetPosition(area.GetObject().Get<Collider>().GetBounds().GetCentre());
    game.Wait(0.5f);
    const std::int64_t coins = game.Get<IPlayerCurrencyService>().GetAmount(Currency::Coins);
    game.Add<CattleEntity>(NonPlayerEntityId::Turkey1, {1, 0});
    EXPECT_TRUE(game.Until(15, [&] { return game.Get<IPlayerCurrencyService>().GetAmount(Currency::Coins) > coins; }));
    EXPECT_FALSE(game.GetHero()->GetLasso().IsCarryingCattle());
}

TEST_F(Mule, ComesOnlyForWhatItHasRoomFor)
{
    auto& items = game.Get<ItemsService>();
    const StatModifier bags[] = {{TrailhandStatId::MuleSaddlebagCapacity, 2}};
    game.Get<StatsService>().SetModifiers({StatSource::Skill, 1}, bags, StatChangeReason::TrailhandSkill);
    for (ItemStack& stack : record.inventoryData.muleItemStacks)
        stack = {ItemId::Axe1, 1, 0};
    items.Give({ItemId::Hide_Common, 3, 0}, {}, false);
    game.Wait(1);
    EXPECT_EQ(mule->GetState(), MuleEntity::MuleState::Idle);
    record.inventoryData.muleItemStacks.front() = {};
    items.Give({ItemId::Hide_Common, 1, 0}, {}, false);
    EXPECT_TRUE(game.Until(60, [&] { return items.GetAmount(ItemContainerType::Trunk, ItemId::Hide_Common) == 4; }));
}
