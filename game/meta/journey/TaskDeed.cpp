#include "game/meta/journey/TaskDeed.hpp"

#include "game/config/rows/JourneyRows.hpp"
#include "game/playerdata/record/Lists.hpp"

namespace
{
template <class Wanted, class Id>
bool Accepts(const Wanted& wanted, const std::optional<Id>& id)
{
    return !id || wanted == Wanted() || wanted == *id;
}
template <class Id>
bool Accepts(const std::vector<Id>& wanted, const std::optional<Id>& id)
{
    return !id || wanted.empty() || Contains(wanted, *id);
}
} // namespace

bool TaskDeed::Fits(const PlayerTaskRow& task) const
{
    return task.playerTaskAction == action && Accepts(task.biomeId, biomeId) &&
           Accepts(task.nonPlayerEntityIds, creature) && Accepts(task.itemIds, itemId) &&
           Accepts(task.chestType, chestType) && Accepts(task.buildingId, buildingId) &&
           Accepts(task.horseId, horseId) && Accepts(task.skillId, skillId) &&
           Accepts(task.levelLockType, levelLockType) && Accepts(task.gameAction, gameAction);
}
