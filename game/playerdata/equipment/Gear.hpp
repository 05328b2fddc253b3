// What somebody wears, by the balance: the player in his game, or a simulated one.
#pragma once

#include "engine/base/OrderedMap.hpp"
#include "game/playerdata/record/ItemStack.hpp"

class Config;

using WornItems = OrderedMap<ItemSpecificType, ItemStack>;

// What a new player rides out with. The first item for a slot is worn.
void PutOnStartingGear(const Config& config, WornItems& worn);
int GetGearScore(const Config& config, const WornItems& worn);
