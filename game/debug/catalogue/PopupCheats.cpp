#include "game/debug/catalogue/Catalogue.hpp"

Cheats MakePopupCheats(const CheatFactory&)
{
    return {};
}
