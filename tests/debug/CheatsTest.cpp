#include "game/debug/CheatController.hpp"

#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/debug/DebugTools.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

// What testers do by the menu, `drive` and tests do by its texts.
TEST(Cheats, AreCalledByTheirTextsAndRefuseWhatTheyCannotTake)
{
    const PlayedGame game("PrairiesLevel", nullptr, AddDebugTools);
    const auto& cheats = game.Get<CheatController>();
    const auto& money = game.Get<IPlayerCurrencyService>();
    const std::int64_t coins = money.GetAmount(Currency::Coins);

    cheats.Call("Get Coins currency", "250");
    cheats.Call("Get Coins currency", "-100");
    cheats.Call("Get Coins currency", "-1000000");
    EXPECT_EQ(money.GetAmount(Currency::Coins), coins + 150);
    cheats.Call("Get item", "Twigs");
    EXPECT_EQ(game.Get<ItemsService>().GetAmount(ItemId::Twigs), 1);

    for (int i = 0; i < 3; ++i)
        cheats.Call("Add 10 minutes offset", {});
    EXPECT_EQ(cheats.Call("Time offset", {}), "00:30:00");
    cheats.Call("Add 1440 minutes offset", {});
    EXPECT_EQ(cheats.Call("Time offset", {}), "1.00:30:00");

    const std::pair<const char*, const char*> refused[] = {
        {"Get Coins currency", "abc"}, {"Get item", "Nonsense"}, {"Level up", "0"},
        {"Invulnerable", "perhaps"},   {"TimeScale", "11"},      {"Assign journey mission", "NoSuchMission"},
        {"No such cheat", "1"}};
    for (const auto& [text, value] : refused)
        EXPECT_THROW(cheats.Call(text, value), std::invalid_argument) << text;
}
