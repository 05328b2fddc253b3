#include "game/debug/catalogue/Catalogue.hpp"

Cheats MakeCatalogue(const CheatFactory& factory)
{
    const std::pair<const char*, Cheats (*)(const CheatFactory&)> groups[] = {
        {"Currencies", MakeCurrencyCheats}, {"Player", MakePlayerCheats},
        {"Popups", MakePopupCheats},        {"Ads", MakeAdCheats},
        {"Time", MakeTimeCheats},           {"DailyTasks", MakeDailyTaskCheats},
        {"Misc", MakeMiscCheats},           {"Localization", MakeLocalizationCheats},
        {"Nakama", MakeNakamaCheats}};
    Cheats cheats;
    for (const auto& [name, make] : groups)
        cheats.push_back(std::make_shared<GroupCheat>(name, make(factory)));
    for (auto& tool : MakeToolCheats(factory))
        cheats.push_back(std::move(tool));
    cheats.push_back(std::make_shared<CloseButtonCheat>());
    return cheats;
}
