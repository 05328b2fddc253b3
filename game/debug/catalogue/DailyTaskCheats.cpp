#include "game/debug/catalogue/Catalogue.hpp"
#include "game/debug/catalogue/TriggerGameActionCheat.hpp"

Cheats MakeDailyTaskCheats(const CheatFactory& factory)
{
    return {factory.Create<TriggerGameActionCheat>()};
}
