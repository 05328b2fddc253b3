#include "game/contracts/Guidance.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/scene/Templates.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/meta/guidance/LocationMarkerService.hpp"
#include "game/meta/guidance/NearestTarget.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

TEST(GuidanceTest, TheNearestThatCanBeReachedAndWorkedComesFirst)
{
    PlayedGame game;
    const auto at = [&](float x) {
        GameObject& object = game.GetWorld().Create("a rock");
        object.SetPosition({x, 0});
        return &object;
    };
    GameObject *const tooHard = at(2), *const behindGate = at(4), *const good = at(-7);
    PathGrid ways({{-10, -5}, {10, 5}}, 0.5f);
    ways.Block(Rect{{3, -5}, {3.5f, 5}});
    EXPECT_EQ(FindNearestTarget({{tooHard, false}, {behindGate}, {good}}, {0, 0}, ways), good);
    EXPECT_EQ(FindNearestTarget({{behindGate}, {tooHard, false}}, {0, 0}, ways), tooHard) << "better than nothing";
    EXPECT_EQ(FindNearestTarget({}, {0, 0}, ways), nullptr);
}

// First steps: a turkey, and the yard once all that are still wanted are on the rope.
TEST(GuidanceTest, TheCompassLeadsToATurkeyAndThenHome)
{
    PlayedGame game;
    const auto target = [&]() -> GameObject* {
        const TargetLocationMarkerPtr& marker =
            game.Get<LocationMarkerService>().GetCurrentDirectionMarker().GetValue();
        return marker ? marker->target.Get() : nullptr;
    };
    game.Wait(1.2f);
    ASSERT_TRUE(target());
    EXPECT_TRUE(target()->Find<CattleEntity>());

    game.Get<IPlayerDataService>().GetPlayerData().hintTutorialData.deliveredCattleCount = 4;
    const CattleEntity& turkey = game.Add<CattleEntity>(NonPlayerEntityId::Turkey1, {1.5f, 0});
    ASSERT_TRUE(game.Until(15, [&] { return turkey.IsAttached(); }));
    game.Wait(1.2f);
    ASSERT_TRUE(target());
    EXPECT_EQ(target()->GetName(), "Delivery");
}
