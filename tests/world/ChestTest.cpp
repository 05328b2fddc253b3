#include "game/world/chests/Chest.hpp"

#include "engine/scene/Templates.hpp"
#include "game/config/IConfigService.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/Interaction.hpp"
#include "game/contracts/Toasts.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/world/chests/ChestSpawner.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

namespace
{
struct ChestTest : testing::Test
{
    // At his feet.
    Chest& Add(const std::string& id)
    {
        const ChestRow& row = *game.Get<IConfigService>().GetConfig().chests.Find(id);
        const Vector2 place = game.GetHero()->GetPosition() + Vector2(0.9f, 0);
        auto& chest = game.Get<Templates>().Create<Chest>(TemplateName(row.chestPrefabName), nullptr, place);
        chest.Setup(row);
        return chest;
    }
    std::int64_t CountCoins() { return game.Get<IPlayerCurrencyService>().GetAmount(Currency::Coins); }
    int Count(ItemId item) { return game.Get<ItemsService>().GetAmount(item); }

    PlayedGame game;
};

TEST_F(ChestTest, PaysWhoeverStaysWithIt)
{
    const std::int64_t before = CountCoins();
    const Chest& chest = Add("Prairies_HalfBuried");
    game.Wait(0.4f);
    EXPECT_TRUE(chest.CanInteract());
    game.Wait(0.3f);
    EXPECT_FALSE(chest.CanInteract());
    EXPECT_EQ(CountCoins(), before + 16);
    game.Wait(2);
    EXPECT_EQ(CountCoins(), before + 16); // what flies is only seen
}

TEST_F(ChestTest, ALockTakesAKey)
{
    std::vector<std::string> toasts;
    game.Get<EventManager>().Listen<TrailhandInfoToastRequestEvent>(
        game, [&](const auto& event) { toasts.push_back(event.text); });
    Ref<Chest> chest = &Add("Prairies_Locked");
    game.Wait(1);
    EXPECT_TRUE(chest->CanInteract());
    EXPECT_EQ(toasts, std::vector<std::string>{"Missing: Skeleton Key"});

    game.Get<ItemsService>().Give({ItemId::MasterKey, 1}, ItemTransactionReason::None, true);
    std::vector<ItemId> loot;
    game.Get<EventManager>().Listen<ChestOpenedEvent>(game, [&](const auto& event) { loot = event.itemIds; });
    chest->Interact(*game.GetHero());
    EXPECT_EQ(Count(ItemId::MasterKey), 0);
    ASSERT_FALSE(loot.empty());

    // He leaves before the lid is up: what was in it is his.
    const int before = Count(loot.front());
    chest->GetObject().Destroy();
    game.NextFrame();
    EXPECT_GT(Count(loot.front()), before);
}

// Five minutes for each, also while the phone has put the game away.
TEST_F(ChestTest, NewOnesCameWhileHeWasAway)
{
    std::vector<Ref<Chest>> closed;
    const auto find = [&] {
        closed.clear();
        game.GetWorld().ForEach<ChestSpawner>([&](ChestSpawner& spawner) {
            for (GameObject* const child : spawner.GetObject().GetChildren())
                if (Chest* const chest = child->Find<Chest>(); chest && chest->CanInteract())
                    closed.emplace_back(chest);
        });
        return closed.size();
    };
    const std::size_t all = find();
    const auto spawner = closed.front()->GetObject().GetParent();
    std::size_t opened = 0;
    for (const Ref<Chest>& chest : std::vector(closed))
        if (chest->GetObject().GetParent() == spawner)
        {
            game.Get<ItemsService>().Give({ItemId::MasterKey, 1}, ItemTransactionReason::None, true);
            chest->Interact(*game.GetHero());
            ++opened;
        }
    ASSERT_GT(opened, 2u);
    ASSERT_EQ(find(), all - opened);

    game.BeAway(11 * 60);
    EXPECT_EQ(find(), all - opened + 2);
    game.BeAway(8 * 3600);
    EXPECT_EQ(find(), all);
}
} // namespace
