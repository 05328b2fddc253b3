#include "tests/support/SmallLevel.hpp"

#include <gtest/gtest.h>

namespace
{
int HealthOf(const Entity& entity)
{
    return entity.GetHealth().GetCurrentHealth();
}
} // namespace

TEST(Creatures, EveryoneOfTheBalanceLives)
{
    SmallLevel level;
    int count = 0;
    for (const auto& [id, name] : MembersOf<NonPlayerEntityId>())
    {
        if (id == NonPlayerEntityId::None)
            continue;
        NonPlayerEntity& creature = level.Add(id, {6, 0});
        level.Wait(0.2f);
        EXPECT_EQ(creature.GetEntityType(), creature.GetSettings().entityType) << name;
        EXPECT_EQ(HealthOf(creature), creature.GetSettings().healthMax) << name;
        creature.GetObject().Destroy();
        ++count;
    }
    EXPECT_EQ(count, 60);
}

TEST(Creatures, HuntersWarnAndThenStrike)
{
    for (const auto id : {NonPlayerEntityId::Wolf, NonPlayerEntityId::Lynx, NonPlayerEntityId::BearBig,
                          NonPlayerEntityId::Snake, NonPlayerEntityId::BanditSolo1, NonPlayerEntityId::BanditHorse1,
                          NonPlayerEntityId::BanditBoss2, NonPlayerEntityId::BanditBoss4})
    {
        SmallLevel level;
        level.Add(id, {4, 0});
        const auto hurt = level.Until(15, [&] { return HealthOf(*level.rider) < 1000; });
        ASSERT_TRUE(hurt) << NameOf(id);
        EXPECT_GT(*hurt, 1) << NameOf(id);
    }
}
