#include "engine/behaviour/BehaviourTree.hpp"
#include "game/actors/HealthChange.hpp"
#include "game/actors/PhysicsLayers.hpp"
#include "game/contracts/Features.hpp"
#include "game/contracts/HeroDeeds.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/hero/body/StaminaController.hpp"
#include "game/hero/weapons/TrailhandWeaponController.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/progression/StatsService.hpp"
#include "game/progression/TrailhandService.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

namespace
{
struct FightTest : testing::Test
{
    FightTest()
    {
        weapons.attacked.Listen(game, [this](const WeaponRow&) { ++attacks; });
    }

    void Wield(ItemId weapon)
    {
        constexpr ItemSlot Place{ItemContainerType::Trunk, 0};
        game.Get<ItemsService>().TakeFrom(Place, 1, ItemTransactionReason::None);
        game.Get<ItemsService>().GiveAt(Place, {weapon, 1});
        ASSERT_TRUE(game.Get<EquipmentService>().Equip(Place).IsOk());
        attacks = 0;
    }
    // Stands still, and lasts. Counts how often it is hit.
    NonPlayerEntity& AddWolf(Vector2 at, int& hits)
    {
        auto& wolf = game.Add<NonPlayerEntity>(NonPlayerEntityId::Wolf, at);
        wolf.GetObject().Get<BehaviourTree>().SetEnabled(false);
        game.NextFrame(); // then it has its own health
        wolf.GetHealth().SetMaxHealth(100000, true);
        wolf.damaged.Listen(game, [&hits](const HealthChangeData&) { ++hits; });
        return wolf;
    }
    bool IsReloading() { return weapons.GetIsReloading().GetValue(); }

    PlayedGame game;
    TrailhandWeaponController& weapons = game.GetHero()->GetObject().Get<TrailhandWeaponController>();
    int attacks = 0;
};
} // namespace

TEST_F(FightTest, AMagazineLastsForItsAttacksAndAnotherWeaponNeedsNone)
{
    int hits = 0;
    Wield(ItemId::Weapon1);
    EXPECT_TRUE(IsReloading()); // it comes empty
    AddWolf({2.5f, 0}, hits);
    ASSERT_TRUE(game.Until(3, [&] { return !IsReloading(); }));
    ASSERT_TRUE(game.Until(10, [&] { return IsReloading(); }));
    EXPECT_EQ(attacks, 6);
    Wield(ItemId::Bow1);
    EXPECT_FALSE(IsReloading());
    EXPECT_TRUE(game.Until(2, [&] { return attacks > 0; }));
}

TEST_F(FightTest, ShotsShareTheDamageOfTheAttack)
{
    int hits = 0;
    Wield(ItemId::Shotgun1);
    const NonPlayerEntity& wolf = AddWolf({1.2f, 0}, hits);
    int most = 0;
    game.Get<EventManager>().Listen<HealthFeedbackEvent>(game, [&](const HealthFeedbackEvent& event) {
        if (event.entity == &wolf && !event.change.HasModifier(HealthChangeModifierIdentification::Critical))
            most = std::max(most, -event.change.processedDelta);
    });
    ASSERT_TRUE(game.Until(5, [&] { return attacks == 1; }));
    game.Wait(0.5f);
    EXPECT_GT(hits, 1);
    EXPECT_LE(hits, 5);
    EXPECT_EQ(most, game.Get<IStatsService>().GetAttackDamage() / 5);
}

TEST_F(FightTest, AKnifeHitsAllInFrontAndNobodyBehind)
{
    int near = 0, beside = 0, behind = 0;
    Wield(ItemId::Knife1);
    AddWolf({1.2f, 0}, near);
    AddWolf({1.4f, 0.6f}, beside);
    AddWolf({-1.7f, 0}, behind);
    ASSERT_TRUE(game.Until(3, [&] { return near > 0; }));
    EXPECT_EQ(near, 1);
    EXPECT_EQ(beside, 1);
    EXPECT_EQ(behind, 0);
}

TEST_F(FightTest, SeveralTargetsAreServedInTurn)
{
    int first = 0, second = 0;
    Wield(ItemId::Weapon6);
    AddWolf({2.2f, 0.8f}, first);
    AddWolf({2.2f, -1}, second);
    ASSERT_TRUE(game.Until(8, [&] { return attacks == 5; }));
    game.Wait(0.6f);
    EXPECT_EQ(attacks, 5);
    EXPECT_GT(first, 1);
    EXPECT_GT(second, 1);
}

TEST_F(FightTest, WhoFallsShootsNoMore)
{
    int hits = 0;
    Wield(ItemId::Weapon6);
    AddWolf({2, 0}, hits);
    ASSERT_TRUE(game.Until(8, [&] { return attacks == 2; }));
    game.GetHero()->ProcessDamage(100000, nullptr);
    game.Wait(1);
    EXPECT_EQ(attacks, 2);
}

// Also one whose target has gone meanwhile.
TEST_F(FightTest, AnotherWeaponEndsARunningAttack)
{
    int hits = 0;
    Wield(ItemId::Weapon6);
    NonPlayerEntity& wolf = AddWolf({2, 0}, hits);
    ASSERT_TRUE(game.Until(8, [&] { return attacks == 2; }));
    wolf.GetObject().Destroy();
    AddWolf({2, 0}, hits);
    ASSERT_TRUE(game.Until(2, [&] { return attacks == 4; }));
    Wield(ItemId::Bow1);
    EXPECT_TRUE(game.Until(2, [&] { return attacks > 0; }));
}

// Then he has his hands free for something else. Over a fence he shoots.
TEST_F(FightTest, WhoeverIsCoveredByAWallIsNoTarget)
{
    int hits = 0;
    Wield(ItemId::Bow1);
    GameObject& wall = game.AddObject("Wall", {1.2f, 0});
    wall.SetLayer(PhysicsLayers::Obstacles);
    wall.SetTag("Wall");
    wall.Add<BoxCollider>().SetSize({0.3f, 4});
    AddWolf({2.6f, 0}, hits);
    game.Wait(3);
    EXPECT_EQ(attacks, 0);
    EXPECT_TRUE(weapons.IsIdle());
    wall.SetTag("");
    EXPECT_TRUE(game.Until(3, [&] { return hits > 0; }));
}

// His gun is drawn before the wall behind him, and his shots stop at none that is not in their way.
TEST_F(FightTest, WithHisBackToAWallHeHits)
{
    int hits = 0;
    Wield(ItemId::Weapon1);
    GameObject& wall = game.AddObject("Wall", {0, 1.2f});
    wall.SetLayer(PhysicsLayers::Obstacles);
    wall.SetTag("Wall");
    wall.Add<BoxCollider>().SetSize({8, 1});
    AddWolf({2.5f, 0}, hits);
    EXPECT_TRUE(game.Until(5, [&] { return hits > 2; }));
}

struct SprintTest : FightTest
{
    SprintTest()
    {
        game.Get<IFeatures>().Unlock(Feature::Sprint);
        for (int tries = 0; tries < 70 && !stamina.IsExhausted(); ++tries)
            game.Hold(Key::Space, 0.1f);
    }
    bool CanSprint()
    {
        bool did = false;
        const Owner watch;
        stamina.GetIsSprinting().Bind(watch, [&did](bool isSprinting) { did = did || isSprinting; });
        game.Hold(Key::Space, 0.1f);
        return did;
    }

    StaminaController& stamina = game.GetHero()->GetObject().Get<StaminaController>();
};

TEST_F(SprintTest, WhoIsOutOfBreathStandsUntilHeHasCaughtIt)
{
    ASSERT_TRUE(stamina.IsExhausted());
    const Vector2 place = game.GetHero()->GetPosition();
    game.Hold(Key::D, 0.3f);
    EXPECT_LT(glm::distance(game.GetHero()->GetPosition(), place), 0.1f);
    ASSERT_TRUE(game.Until(4, [&] { return !stamina.IsExhausted(); }));
    int sprints = 0;
    game.Get<EventManager>().Listen<SprintPerformedEvent>(game, [&](const auto&) { ++sprints; });
    EXPECT_FALSE(CanSprint());
    EXPECT_EQ(sprints, 0) << "he only tries";
    ASSERT_TRUE(game.Until(10, [&] { return stamina.IsFull(); }));
    EXPECT_TRUE(CanSprint());
    EXPECT_EQ(sprints, 1);
}

TEST_F(SprintTest, AnotherBodyMovesAtOnce)
{
    ASSERT_TRUE(stamina.IsExhausted());
    game.Get<TrailhandService>().SetHorse(HorseId::None);
    game.NextFrame();
    EXPECT_FALSE(stamina.IsExhausted());
}

TEST_F(SprintTest, FullIsFullAlsoWhenThereIsLessToFill)
{
    ASSERT_TRUE(game.Until(8, [&] { return stamina.GetCurrentStamina() > 40; }));
    const StatModifier less{TrailhandStatId::StaminaMax, -70};
    game.Get<StatsService>().SetModifiers({StatSource::Food, 1}, std::span(&less, 1), StatChangeReason::Default);
    EXPECT_TRUE(stamina.IsFull());
    EXPECT_TRUE(CanSprint());
}
