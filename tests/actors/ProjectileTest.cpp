#include "game/actors/Projectile.hpp"

#include "engine/motion/ObjectPools.hpp"
#include "tests/support/SmallLevel.hpp"

#include <gtest/gtest.h>

TEST(Projectiles, HitWhomTheyAreMeantFor)
{
    constexpr EntityType Hunters = EntityType::Predator | EntityType::Enemy;
    struct Case
    {
        const char* what;
        Shot shot;
        float wallAt;
        int first, second; // damage
        const char* wall = "Wall";
    };
    for (const Case& c :
         {Case{"one", {.velocity = {9, 0}, .damage = 7, .targets = Hunters}, 0, 7, 0},
          Case{"faster than a frame", {.velocity = {900, 0}, .damage = 7, .targets = Hunters}, 0, 7, 0},
          Case{"through both, once each",
               {.velocity = {9, 0}, .damage = 7, .targets = Hunters, .penetrates = true},
               0,
               7,
               7},
          Case{"through the first, but through no wall",
               {.velocity = {180, 0}, .damage = 7, .targets = Hunters, .penetrates = true},
               5.5f,
               7,
               0},
          Case{"not meant", {.velocity = {9, 0}, .damage = 7, .targets = EntityType::Cattle}, 0, 0, 0},
          Case{"too far", {.velocity = {9, 0}, .maxDistance = 2, .damage = 7, .targets = Hunters}, 0, 0, 0},
          Case{"behind a wall", {.velocity = {900, 0}, .damage = 7, .targets = Hunters}, 2, 0, 0},
          Case{"behind a fence", {.velocity = {9, 0}, .damage = 7, .targets = Hunters}, 2, 7, 0, ""}})
    {
        SmallLevel level;
        level.rider->GetObject().SetPosition({-30, 0});
        std::vector<NonPlayerEntity*> wolves;
        for (const float x : {4.0f, 7.0f})
            wolves.push_back(&level.Add(NonPlayerEntityId::WolfBig, {x, 0}));
        if (c.wallAt > 0)
            level.AddWall({c.wallAt, 0}, {0.2f, 2}, c.wall);
        level.NextFrame();
        for (NonPlayerEntity* wolf : wolves)
            wolf->StopBehaviours();
        Projectile::Shoot(level.Get<ObjectPools>(), ProjectileId::Bullet, {0, 0.5f}, c.shot);
        level.Wait(1.5f);
        const auto damage = [](const NonPlayerEntity* wolf) {
            return wolf->GetHealth().GetMaxHealth() - wolf->GetHealth().GetCurrentHealth();
        };
        EXPECT_EQ(damage(wolves[0]), c.first) << c.what;
        EXPECT_EQ(damage(wolves[1]), c.second) << c.what;
    }
}

TEST(Projectiles, EveryKindHasItsTemplate)
{
    const SmallLevel level;
    for (const auto& [id, name] : MembersOf<ProjectileId>())
        EXPECT_TRUE(id == ProjectileId::None || level.Get<Templates>().Has(Projectile::GetTemplateName(id))) << name;
}
