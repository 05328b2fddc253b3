#include "game/meta/Deed.hpp"

#include "game/playerdata/record/Lists.hpp"

namespace
{
template <class Id>
bool Accepts(const Id& wanted, const Id& id)
{
    return wanted == Id() || wanted == id;
}
template <class Id>
bool Accepts(const std::vector<Id>& wanted, const Id& id)
{
    return wanted.empty() || Contains(wanted, id);
}

// Whether a task asks for that one, or for any.
struct IsWanted
{
    const PlayerTaskRow& task;

    bool operator()(NonPlayerEntityId creature) const { return Accepts(task.nonPlayerEntityIds, creature); }
    bool operator()(ItemId item) const { return Accepts(task.itemIds, item); }
    bool operator()(ChestType chest) const { return Accepts(task.chestType, chest); }
    bool operator()(BuildingId building) const { return Accepts(task.buildingId, building); }
    bool operator()(HorseId horse) const { return Accepts(task.horseId, horse); }
    bool operator()(SkillId skill) const { return Accepts(task.skillId, skill); }
    bool operator()(LevelLockType lock) const { return Accepts(task.levelLockType, lock); }
    bool operator()(std::string_view gameAction) const
    {
        return gameAction.empty() || Accepts(std::string_view(task.gameAction), gameAction);
    }
};

struct NameOfThing
{
    std::string_view operator()(std::string_view name) const { return name; }
    template <class Id>
    std::string_view operator()(Id id) const
    {
        return NameOf(id);
    }
};
} // namespace

std::string_view Deed::GetName() const
{
    return std::visit(NameOfThing(), about);
}

bool Deed::Fits(const PlayerTaskRow& row) const
{
    return task == row.playerTaskAction && (!biomeId || Accepts(row.biomeId, *biomeId)) &&
           std::visit(IsWanted{row}, about);
}
