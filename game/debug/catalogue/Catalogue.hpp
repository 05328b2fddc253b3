// All cheats, in the order of the menu.
#pragma once

#include "game/debug/CheatFactory.hpp"

Cheats MakeCatalogue(const CheatFactory& factory);

// Its groups, a file each.
Cheats MakeCurrencyCheats(const CheatFactory& factory);
Cheats MakePlayerCheats(const CheatFactory& factory);
Cheats MakePopupCheats(const CheatFactory& factory);
Cheats MakeAdCheats(const CheatFactory& factory);
Cheats MakeTimeCheats(const CheatFactory& factory);
Cheats MakeDailyTaskCheats(const CheatFactory& factory);
Cheats MakeMiscCheats(const CheatFactory& factory);
Cheats MakeLocalizationCheats(const CheatFactory& factory);
Cheats MakeNakamaCheats(const CheatFactory& factory);
Cheats MakeToolCheats(const CheatFactory& factory);
