#include "game/debug/catalogue/Catalogue.hpp"

#include "game/meta/GameActionsService.hpp"

Cheats MakeCatalogue(const Scope& game)
{
    CheatList cheats(game);
    cheats.Group("Currencies", ListCurrencyCheats);
    cheats.Group("Player", ListPlayerCheats);
    cheats.Group("Popups", ListPopupCheats);
    cheats.Group("Ads", ListAdCheats);
    cheats.Group("Time", ListTimeCheats);
    cheats.Group("DailyTasks", ListDailyTaskCheats);
    cheats.Group("Misc", ListMiscCheats);
    cheats.Group("Localization", ListLocalizationCheats);
    cheats.Group("Nakama", ListNakamaCheats);
    ListToolCheats(cheats);
    cheats.Add<CloseButtonCheat>();
    return cheats.Take();
}

void ListTriggerGameAction(CheatList& cheats)
{
    cheats.Field("Trigger Game Action", "game_action_id",
                 [](const std::string& id, GameActionsService& actions) { return actions.TriggerGameAction(id); });
}
