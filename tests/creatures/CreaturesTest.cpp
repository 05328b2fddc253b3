#include "engine/motion/ObjectPools.hpp"
#include "engine/physics/Physics.hpp"
#include "game/actors/EntityDetector.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/creatures/StompArea.hpp"
#include "tests/support/SmallLevel.hpp"

#include <gtest/gtest.h>

namespace
{
using enum NonPlayerEntityId;

int HealthOf(const Entity& entity)
{
    return entity.GetHealth().GetCurrentHealth();
}

// One that is on the ground now.
bool IsMarked(const SmallLevel& level, std::string_view mark)
{
    const auto roots = level.world->GetScenes().front()->GetRoots();
    return std::ranges::any_of(
        roots, [&](const GameObject* object) { return object->GetName() == mark && object->IsActive(); });
}
} // namespace

TEST(Creatures, EveryoneOfTheBalanceLives)
{
    SmallLevel level;
    for (const auto& [id, name] : MembersOf<NonPlayerEntityId>())
    {
        if (id == None)
            continue;
        NonPlayerEntity& creature = level.Add(id, {6, 0});
        level.Wait(0.2f);
        EXPECT_EQ(creature.GetEntityType(), creature.GetSettings().entityType) << name;
        EXPECT_EQ(HealthOf(creature), creature.GetSettings().healthMax) << name;
        creature.GetObject().Destroy();
    }
}

TEST(Creatures, WhoStaysIsHurtAndWhoRidesAwayIsNot)
{
    for (const auto id : {Wolf, Lynx, BearBig, Velociraptor, Snake, Spider, MosquitoBig, Bison2, BanditSolo1,
                          BanditHorse1, BanditBoss1, BanditBoss2, BanditBoss3, BanditBoss4})
    {
        SmallLevel level;
        NonPlayerEntity& hunter = level.Add(id, {4, 0});
        ASSERT_TRUE(level.Until(2, [&] { return hunter.GetSensor().HasTarget(); })) << NameOf(id);
        const auto hurt = level.Until(20, [&] { return HealthOf(*level.rider) < 1000; });
        ASSERT_TRUE(hurt) << NameOf(id);
        EXPECT_GT(*hurt, 1) << NameOf(id);

        SmallLevel other;
        NonPlayerEntity& chaser = other.Add(id, {4, 0});
        other.Until(2, [&] { return chaser.GetSensor().HasTarget(); });
        other.Wait(0.7f); // to see it and turn the horse
        other.rider->GetMovement().SetVelocity({-6.2f, 0});
        other.Wait(3);
        EXPECT_EQ(HealthOf(*other.rider), 1000) << NameOf(id);
    }
}

TEST(Creatures, BossesComeRoundTheThrone)
{
    for (const auto id : {BanditBoss1, BanditBoss2, BanditBoss3, BanditBoss4})
    {
        SmallLevel level;
        level.AddWall({2, 0}, {1, 6}, "BigObstacle");
        level.Add(id, {4, 0});
        EXPECT_TRUE(level.Until(20, [&] { return HealthOf(*level.rider) < 1000; })) << NameOf(id);
    }
}

TEST(Creatures, BossesRiseWhenTheyAreShotAtFromAfar)
{
    SmallLevel level;
    NonPlayerEntity& boss = level.Add(BanditBoss1, {8, 0});
    level.Wait(1);
    EXPECT_FALSE(boss.GetSensor().HasTarget());
    boss.ProcessDamage(20, level.rider);
    EXPECT_TRUE(level.Until(3, [&] { return boss.GetSensor().HasTarget(); }));
}

// The ground says what comes: who leaves it at once is safe, and who stays or rides on into it is not.
TEST(Creatures, WhatOnlyBossesCanIsShownFirst)
{
    struct Trick
    {
        NonPlayerEntityId boss;
        const char* mark;
        int damage; // more than a shot's
    };
    for (const Trick& trick : {Trick{BanditBoss1, "charge-way", 40}, Trick{BanditBoss2, "attack-warning", 50},
                               Trick{BanditBoss3, "shell-area", 50}})
        for (const float way : {0.0f, 1.0f, -1.0f}) // stays, rides on, turns back
        {
            SmallLevel level;
            NonPlayerEntity& boss = level.Add(trick.boss, {4, 0});
            ASSERT_TRUE(level.Until(2, [&] { return boss.GetSensor().HasTarget(); }));
            boss.ProcessDamage(boss.GetSettings().healthMax / 8, level.rider);
            level.rider->GetMovement().SetVelocity(Vector2(0, way != 0 ? 1.5f : 0));
            int worst = 0, before = HealthOf(*level.rider);
            const auto watch = [&] {
                worst = std::max(worst, before - HealthOf(*level.rider));
                before = HealthOf(*level.rider);
                return IsMarked(level, trick.mark);
            };
            ASSERT_TRUE(level.Until(12, watch)) << trick.mark;
            level.rider->GetMovement().SetVelocity(Vector2(0, way < 0 ? -6 : 1.5f * way));
            worst = 0;
            level.Until(1.9f, [&] { return watch(), false; });
            EXPECT_EQ(worst >= trick.damage, way >= 0) << trick.mark << " " << way;
        }
}

// Each blow takes a piece of it; then one rides over what is left.
TEST(Creatures, HeavyBlowsBreakCoverThatTheyReach)
{
    SmallLevel level;
    level.Get<Templates>().Create("ice-cover").SetPosition({4, 0});
    const auto strike = [&](Vector2 at) {
        level.Get<ObjectPools>().Take("stomp-area", at).Get<StompArea>().Setup(4, 1, EntityType::Trailhand);
        level.Wait(2);
    };
    const auto isFree = [&] {
        return level.Get<Physics>().IsCircleFree({4, 0.3f}, 0.2f, MaskOf(PhysicsLayers::Obstacles));
    };
    for (int blow = 0; blow < 4; ++blow)
        strike({9, 0});
    for (int blow = 0; blow < 3; ++blow)
    {
        EXPECT_FALSE(isFree()) << blow;
        strike({4, 1});
    }
    EXPECT_TRUE(isFree());
}

// The beds between the marks are safe for all of a rider, not only for his feet.
TEST(Creatures, WhoStandsBetweenTheSpokesIsSafe)
{
    struct Place
    {
        float degrees;
        bool isHit;
    };
    for (const Place& place : {Place{10, true}, Place{-10, false}, Place{-50, false}, Place{-70, true}})
    {
        SmallLevel level;
        NonPlayerEntity& boss = level.Add(BanditBoss4, {4, 0});
        ASSERT_TRUE(level.Until(2, [&] { return boss.GetSensor().HasTarget(); }));
        boss.ProcessDamage(boss.GetSettings().healthMax / 8, level.rider);
        ASSERT_TRUE(level.Until(12, [&] { return IsMarked(level, "shot-way"); }));
        const float angle = ToRadians(place.degrees);
        level.rider->GetObject().SetPosition(boss.GetPosition() +
                                             5.0f * Vector2(std::cos(angle), 0.46f * std::sin(angle)));
        level.Wait(0.5f); // what flew before
        const int before = HealthOf(*level.rider);
        level.Wait(1.3f);
        EXPECT_EQ(HealthOf(*level.rider) < before, place.isHit) << place.degrees;
    }
}

TEST(Creatures, WhoRunsIntoAWallIsDizzy)
{
    SmallLevel level;
    level.AddWall({-4, 0}, {1, 12});
    NonPlayerEntity& boss = level.Add(BanditBoss1, {4, 0});
    ASSERT_TRUE(level.Until(2, [&] { return boss.GetSensor().HasTarget(); }));
    boss.ProcessDamage(300, level.rider);
    ASSERT_TRUE(level.Until(12, [&] { return IsMarked(level, "charge-way"); }));
    level.rider->GetObject().SetPosition(boss.GetPosition() + Vector2(0, 5));
    ASSERT_TRUE(level.Until(3, [&] { return boss.GetPosition().x < -2.8f; }));
    const Vector2 here = boss.GetPosition();
    level.Wait(1.5f);
    EXPECT_LT(glm::distance(boss.GetPosition(), here), 0.8f);
    EXPECT_TRUE(level.Until(3, [&] { return glm::distance(boss.GetPosition(), here) > 1; }));
}

TEST(Creatures, CoyotesAreBoldInNumbers)
{
    for (const int count : {1, 2})
    {
        SmallLevel level;
        for (int i = 0; i < count; ++i)
            level.Add(Coyote, {4, i});
        EXPECT_EQ(level.Until(15, [&] { return HealthOf(*level.rider) < 1000; }).has_value(), count > 1);
    }
}

TEST(Creatures, APackBitesOneAfterTheOther)
{
    SmallLevel level;
    for (const Vector2 place : {Vector2(3, 0), Vector2(-3, 0), Vector2(0, 3), Vector2(0, -3)})
        level.Add(Wolf, place);
    int bites = 0, sinceBite = 10, before = HealthOf(*level.rider);
    for (int tenth = 0; tenth < 300; ++tenth, ++sinceBite)
    {
        level.Wait(0.1f);
        const int health = HealthOf(*level.rider);
        if (health < before)
        {
            EXPECT_GT(sinceBite, 1) << tenth;
            sinceBite = 0;
            ++bites;
        }
        before = health;
    }
    EXPECT_GT(bites, 6);
}

// They come from one side, and stand around him soon after.
TEST(Creatures, AGangSpreadsOut)
{
    SmallLevel level;
    std::vector<const NonPlayerEntity*> gang;
    for (int i = 0; i < 5; ++i)
        gang.push_back(&level.Add(NonPlayerEntityId::BanditSolo1, {8, i * 0.2f}));
    float room = 0;
    for (int second = 0; second < 20; ++second)
    {
        level.Wait(1);
        for (const auto* const one : gang)
        {
            float nearest = 100;
            for (const auto* const other : gang)
                if (other != one)
                    nearest = std::min(nearest, glm::distance(one->GetPosition(), other->GetPosition()));
            room += nearest / 100;
        }
    }
    EXPECT_GT(room, 1.8f) << "world units between neighbours";
}

TEST(Creatures, WoundedWolvesRunForAWhile)
{
    SmallLevel level;
    NonPlayerEntity& wolf = level.Add(Wolf, {4, 0});
    wolf.GetCullableTarget().SetCanBeCulled(false);
    const auto distance = [&] {
        return glm::distance(wolf.GetPosition(), level.rider->GetPosition());
    };
    ASSERT_TRUE(level.Until(10, [&] { return distance() < 1.5f; }));
    wolf.ProcessDamage(wolf.GetSettings().healthMax * 3 / 4, level.rider);
    EXPECT_TRUE(level.Until(6, [&] { return distance() > 6; }));
    level.Wait(4);
    level.rider->GetObject().SetPosition(wolf.GetPosition() - Vector2(3, 0));
    EXPECT_TRUE(level.Until(15, [&] { return distance() < 1.5f; }));
}

TEST(Creatures, WolvesAlsoTakeCattle)
{
    SmallLevel level;
    level.rider->GetObject().SetPosition({-30, 0});
    NonPlayerEntity& cow = level.Add(Cow1, {0, 0});
    NonPlayerEntity& wolf = level.Add(Wolf, {3, 0});
    const Ref<NonPlayerEntity> herd(&cow);
    for (const NonPlayerEntity* creature : {&cow, &wolf})
        creature->GetCullableTarget().SetCanBeCulled(false); // the hunt may leave the view
    EXPECT_TRUE(level.Until(40, [&] { return !herd || !herd->IsAlive(); }));
}

TEST(Creatures, FrightRunsThroughAHerd)
{
    SmallLevel level;
    const NonPlayerEntity& first = level.Add(Cow1, {2.4f, 0});
    const NonPlayerEntity& neighbour = level.Add(Cow1, {5, 0});
    const NonPlayerEntity& stranger = level.Add(Cow1, {9, 0});
    EXPECT_TRUE(level.Until(1, [&] { return first.GetSensor().HasTarget(); }));
    EXPECT_FALSE(neighbour.GetSensor().HasTarget());
    EXPECT_TRUE(level.Until(1, [&] { return neighbour.GetSensor().HasTarget(); }));
    EXPECT_FALSE(stranger.GetSensor().HasTarget());
}

// Ridden after, it runs faster and faster until it is out of breath.
TEST(Creatures, CattleTires)
{
    SmallLevel level;
    NonPlayerEntity& cow = level.Add(Cow1, {2.4f, 0});
    cow.GetCullableTarget().SetCanBeCulled(false);
    const auto chase = [&](float seconds) {
        float fastest = 0;
        level.Until(seconds, [&] {
            level.rider->GetObject().SetPosition(cow.GetPosition() - Vector2(2, 0));
            fastest = std::max(fastest, glm::length(cow.GetVelocity()));
            return false;
        });
        return fastest;
    };
    EXPECT_FLOAT_EQ(chase(6), cow.GetSettings().runSpeedMax);
    chase(2);
    EXPECT_FLOAT_EQ(chase(1), cow.GetSettings().runSpeed);
}

TEST(Creatures, CattleRunsAlongAFence)
{
    SmallLevel level;
    level.AddWall({3.4f, 0}, {0.2f, 16});
    const NonPlayerEntity& cow = level.Add(Cow1, {2.2f, 0});
    level.Wait(3);
    EXPECT_GT(std::abs(cow.GetPosition().y), 2);
}

TEST(Creatures, SnakesWaitInTheGround)
{
    SmallLevel level;
    NonPlayerEntity& snake = level.Add(Snake, {6, 0});
    const Ref<NonPlayerEntity> alive(&snake);
    const auto canBeHit = [&] {
        return !FindEntitiesInCircle(level.Get<Physics>(), {6, 0}, 2, EntityType::Predator).empty();
    };
    level.Wait(0.5f);
    EXPECT_FALSE(canBeHit());
    snake.GetCullableTarget().becameInvisible.Notify();
    snake.GetCullableTarget().becameVisible.Notify();
    level.Wait(0.5f);
    EXPECT_FALSE(canBeHit()) << "coming into view does not dig it out";

    level.rider->GetObject().SetPosition({2, 0});
    level.Wait(0.5f);
    EXPECT_TRUE(canBeHit());
    level.rider->GetObject().SetPosition({-30, 0});
    const float patience = snake.GetSettings().timeToBurrow;
    const auto gone = level.Until(20, [&] { return !alive; });
    ASSERT_TRUE(gone);
    EXPECT_GT(*gone, patience);
}

// A charging body meets others than one that walks: however the charge ends, that must not stay so.
TEST(Creatures, AnInterruptedChargeIsOver)
{
    SmallLevel level;
    const NonPlayerEntity& lynx = level.Add(Lynx, {4, 0});
    const auto isCharging = [&] {
        return lynx.GetEntityCollider().GetLayer() == PhysicsLayers::PredatorsCharge;
    };
    ASSERT_TRUE(level.Until(10, isCharging));
    level.rider->SetEntityState(false);
    level.Wait(0.1f);
    EXPECT_FALSE(isCharging());
    EXPECT_EQ(lynx.GetVelocity(), Vector2(0));
}

TEST(Creatures, OnlyWhomTheHeroHasHurtTeachesHim)
{
    SmallLevel level;
    std::vector<int> learned;
    level.Get<EventManager>().TakeFor<GainExperienceEvent>(
        level, [&](const GainExperienceEvent& event) { learned.push_back(event.experience); });
    NonPlayerEntity& wolf = level.Add(Wolf, {6, 0});
    NonPlayerEntity& bear = level.Add(Bear, {6, 3});
    level.NextFrame();
    wolf.ProcessDamage(1, level.rider);
    wolf.ProcessDamage(1000, &bear);
    bear.ProcessDamage(1000, &wolf);
    EXPECT_EQ(learned, std::vector{wolf.GetSettings().experienceReward});
}

TEST(Creatures, TheDeadLieUntilNobodyLooks)
{
    SmallLevel level;
    const Ref<NonPlayerEntity> seen(&level.Add(Wolf, {6, 0})), unseen(&level.Add(Wolf, {30, 0}));
    level.Wait(0.1f);
    for (const auto& wolf : {seen, unseen})
        wolf->Kill(nullptr);
    level.Wait(11);
    EXPECT_TRUE(seen && unseen);
    level.Wait(2);
    EXPECT_TRUE(seen);
    EXPECT_FALSE(unseen);
}

TEST(Creatures, GoHomeWhenTheHeroComesBackFromTheDead)
{
    SmallLevel level;
    NonPlayerEntity& wolf = level.Add(Wolf, {6, 0});
    auto& cow = static_cast<CattleEntity&>(level.Add(Cow1, {-6, 0}));
    level.NextFrame();
    cow.Attach(CattleAttachReason::Mule);
    wolf.ProcessDamage(5, level.rider);
    for (NonPlayerEntity* creature : {&wolf, static_cast<NonPlayerEntity*>(&cow)})
        creature->GetObject().SetPosition({0, 4});
    auto& events = level.Get<EventManager>();
    events.Raise(TrailhandSpawnEvent{});
    EXPECT_EQ(wolf.GetPosition(), Vector2(0, 4)) << "he only arrived";

    events.Raise(TrailhandKilledEvent{});
    events.Raise(TrailhandSpawnEvent{});
    EXPECT_EQ(wolf.GetPosition(), Vector2(6, 0));
    EXPECT_EQ(HealthOf(wolf), wolf.GetSettings().healthMax);
    EXPECT_FALSE(wolf.GetSensor().HasTarget());
    EXPECT_EQ(cow.GetPosition(), Vector2(0, 4)) << "a rope holds it";
}

TEST(Creatures, StrollOnAfterWhatStoppedThem)
{
    SmallLevel level;
    const NonPlayerEntity& cow = level.Add(Cow1, {8, 0});
    const auto isStrolling = [&] {
        return cow.GetVelocity() != Vector2(0);
    };
    auto& events = level.Get<EventManager>();
    const auto travel = [&] {
        events.Raise(FastTravelStartedEvent{});
        events.Raise(TrailhandSpawnEvent{});
    };
    const auto lookAway = [&] {
        cow.GetObject().SetActive(false);
        level.Wait(1);
        cow.GetObject().SetActive(true);
    };
    for (const std::function<void()>& stop : {std::function<void()>(travel), std::function<void()>(lookAway)})
    {
        ASSERT_TRUE(level.Until(30, isStrolling));
        stop();
        ASSERT_FALSE(isStrolling());
        EXPECT_TRUE(level.Until(30, isStrolling));
    }
}
