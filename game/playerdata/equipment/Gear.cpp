#include "game/playerdata/equipment/Gear.hpp"

#include "game/config/rows/ItemRows.hpp"
#include "game/config/settings/NewPlayerSettings.hpp"
#include "game/playerdata/items/ItemInfo.hpp"

void PutOnStartingGear(const Config& config, WornItems& worn)
{
    worn[ItemSpecificType::Hand] = {ItemId::Hand1, 1, 0};
    for (const ItemId itemId : config.newPlayerSettings.startGameEquipment)
        if (const ItemInfo info(config, itemId); info.IsEquipment() && worn.Get(info.item->itemSpecificType).IsEmpty())
            worn[info.item->itemSpecificType] = {itemId, 1, 0};
}

int GetGearScore(const Config& config, const WornItems& worn)
{
    int score = 0;
    for (const auto& [slot, stack] : worn)
        score += ItemInfo(config, stack.itemId).GetGearScore(stack.level);
    return score;
}
