#include "game/debug/catalogue/Catalogue.hpp"

Cheats MakeAdCheats(const CheatFactory&)
{
    return {};
}
