// All cheats, in the order of the menu.
#pragma once

#include "game/debug/CheatList.hpp"

Cheats MakeCatalogue(const Scope& game);

// Its groups, a file each.
void ListCurrencyCheats(CheatList& cheats);
void ListPlayerCheats(CheatList& cheats);
void ListPopupCheats(CheatList& cheats);
void ListAdCheats(CheatList& cheats);
void ListTimeCheats(CheatList& cheats);
void ListDailyTaskCheats(CheatList& cheats);
void ListMiscCheats(CheatList& cheats);
void ListLocalizationCheats(CheatList& cheats);
void ListNakamaCheats(CheatList& cheats);
void ListToolCheats(CheatList& cheats);

// Counts a row of the game actions as if it had happened. It stands in two groups.
void ListTriggerGameAction(CheatList& cheats);
