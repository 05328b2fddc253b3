#include "game/config/rows/WorldRows.hpp"
#include "game/contracts/ItemSources.hpp"
#include "game/contracts/Toasts.hpp"
#include "game/hero/body/TrailhandStateController.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

namespace
{
struct GatheringTest : testing::Test
{
    GatheringTest()
    {
        auto& events = game.Get<EventManager>();
        events.Listen<TrailhandInfoToastRequestEvent>(game,
                                                      [this](const auto& event) { toasts.push_back(event.text); });
        events.Listen<SpawnItemEvent>(game, [this](const auto& event) { fallen.push_back(event.itemId); });
    }

    // He stands beside the first of that kind.
    IItemSource& GoTo(std::string_view id)
    {
        for (IItemSource* const source : game.Get<GameplayManagementService>().GetItemSources())
            if (source->GetRow().id == id && !source->IsGathered())
            {
                game.GetHero()->GetObject().SetPosition(source->GetSourcePosition() + Vector2(-0.9f, -0.3f));
                return *source;
            }
        throw std::runtime_error("Nothing like that grows here.");
    }
    void Wear(ItemId tool) { game.Get<EquipmentService>().EquipIfFree(tool, 0, ItemTransactionReason::None, true); }
    bool IsRiding() { return game.GetHero()->GetState().IsUsingHorse(); }
    int Count(ItemId item) { return game.Get<ItemsService>().GetAmount(item); }

    PlayedGame game;
    std::vector<std::string> toasts;
    std::vector<ItemId> fallen;
};

TEST_F(GatheringTest, ATreeFallsInThreeBlowsAndGrowsAgain)
{
    Wear(ItemId::Axe1);
    IItemSource& tree = GoTo("TreePrairies");
    const Vector2 place = tree.GetSourcePosition();
    ASSERT_TRUE(IsRiding());
    ASSERT_TRUE(game.Until(0.5f, [&] { return !IsRiding(); }));
    game.Wait(1.5f); // two blows
    EXPECT_FALSE(tree.IsGathered());
    game.Hold(Key::A, 0.3f);
    EXPECT_TRUE(IsRiding());

    GoTo("TreePrairies");
    game.Wait(1); // the third
    EXPECT_TRUE(tree.IsGathered());
    EXPECT_FALSE(IsRiding());
    game.Wait(2);
    EXPECT_GE(std::ranges::count(fallen, ItemId::Wood), 2);
    game.Hold(Key::A, 0.3f);
    EXPECT_TRUE(IsRiding());

    const auto isThere = [&] {
        const auto& sources = game.Get<GameplayManagementService>().GetItemSources();
        return std::ranges::any_of(
            sources, [&](const auto* each) { return !each->IsGathered() && each->GetSourcePosition() == place; });
    };
    game.Wait(14);
    EXPECT_FALSE(isThere());
    EXPECT_TRUE(game.Until(5, isThere));
}

// Behind the crown nobody would see him.
TEST_F(GatheringTest, HeStandsBesideTheTrunk)
{
    Wear(ItemId::Axe1);
    const Vector2 foot = GoTo("TreePrairies").GetSourcePosition();
    game.GetHero()->GetObject().SetPosition(foot + Vector2(0.1f, 1));
    game.Wait(1);
    const Vector2 from = game.GetHero()->GetPosition() - foot;
    EXPECT_LT(from.y, 0.2f);
    EXPECT_GT(std::abs(from.x), 0.6f);
}

TEST_F(GatheringTest, WithoutTheToolHeIsToldNowAndThen)
{
    GoTo("Rock");
    game.Wait(4.5f);
    EXPECT_EQ(toasts, std::vector<std::string>{"No pickaxe, no luck"});
    game.Wait(1);
    EXPECT_EQ(toasts.size(), 2u);
    EXPECT_TRUE(IsRiding());

    Wear(ItemId::Pick1);
    EXPECT_TRUE(game.Until(1, [&] { return !IsRiding(); }));
}

// What did not fall out yet when the hero left the level is in his bags.
TEST_F(GatheringTest, NothingIsLostWhenTheSourceGoes)
{
    IItemSource& branches = GoTo("Branches");
    ASSERT_TRUE(game.Until(2, [&] { return branches.IsGathered(); }));
    EXPECT_EQ(Count(ItemId::Twigs), 0);
    dynamic_cast<Component&>(branches).GetObject().Destroy();
    game.NextFrame();
    EXPECT_GE(Count(ItemId::Twigs), 1);
}
} // namespace
