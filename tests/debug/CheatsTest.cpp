#include "game/debug/CheatController.hpp"

#include "engine/ui/UiText.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/debug/CattleEffectivenessScoreDisplay.hpp"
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

// What somebody with the hero's gear earns by a herd is read in the land itself.
TEST(Cheats, RateHerdsByWhatTheyBringTheHero)
{
    PlayedGame game("PrairiesLevel", nullptr, AddDebugTools);
    const auto rate = [&] {
        game.Get<CheatController>().Call("Cattle Effectiveness", "on");
        game.Wait(2);
        std::map<std::string, std::string> scores; // by herd
        game.GetWorld().ForEach<CattleEffectivenessScoreDisplay>([&](const auto& display) {
            const GameObject& object = display.GetObject();
            scores[object.GetPath()] = object.template FindInChildren<UiText>()->GetText();
        });
        game.Get<CheatController>().Call("Cattle Effectiveness", "off");
        return scores;
    };
    const std::string pasture = "Herds/Prairies_Pasture/cheat-herd", stated = "Effectiveness: ";
    auto onFoot = rate();
    game.Get<CheatController>().Call("Set horse", "RoboHorse");
    auto onHorse = rate();
    ASSERT_TRUE(onFoot[pasture].starts_with(stated)) << onFoot[pasture];
    const auto read = [&](const std::string& text) {
        return std::stof(text.substr(stated.size()));
    };
    EXPECT_GT(read(onFoot[pasture]), 0);
    EXPECT_GT(read(onHorse[pasture]), read(onFoot[pasture]));
    EXPECT_EQ(onHorse["Herds/Prairies_Low_HiddenField/cheat-herd"], "Unreachable"); // behind its gate
}
