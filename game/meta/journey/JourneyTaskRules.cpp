#include "game/meta/journey/JourneyTaskRules.hpp"

#include "game/config/Config.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/playerdata/record/WorldData.hpp"
#include "game/progression/LevelProgressionService.hpp"

namespace
{
using Action = PlayerTaskAction;
}

void JourneyTaskRules::Construct()
{
    for (const PlayerTaskRow& task : _config->playerTasks)
        _tasks[task.playerTaskAction].push_back(&task);
}

std::span<const PlayerTaskRow* const> JourneyTaskRules::GetTasks(PlayerTaskAction action) const
{
    const auto* const tasks = _tasks.Find(action);
    return tasks ? std::span<const PlayerTaskRow* const>(*tasks) : std::span<const PlayerTaskRow* const>();
}

bool JourneyTaskRules::IsMeasured(PlayerTaskAction action)
{
    switch (action)
    {
    case Action::CompleteGameAction:
    case Action::OwnHorse:
    case Action::OwnItem:
    case Action::BuildingLevel:
    case Action::ProgressLevel:
    case Action::SkillUpgradeLevel:
    case Action::ReachGearScore:
        return true;
    default:
        return false;
    }
}

std::int64_t JourneyTaskRules::MeasureNow(const PlayerTaskRow& task) const
{
    switch (task.playerTaskAction)
    {
    case Action::CompleteGameAction:
        return _actions->GetTimesTriggered(task.gameAction);
    case Action::OwnHorse:
        return Contains(_progression->boughtHorseIds, task.horseId);
    case Action::OwnItem:
        return task.itemIds.empty() ? 0 : _equipment->CountOwned(task.itemIds.front());
    case Action::BuildingLevel:
        return _buildings->buildingsLevel.Get(task.buildingId);
    case Action::ProgressLevel:
        return _levels->FindCurrentLevel(task.levelLockType).value_or(0);
    case Action::SkillUpgradeLevel:
        return _progression->skillsLevels.Get(task.skillId);
    case Action::ReachGearScore:
        return _equipment->GetGearScore();
    default:
        return 0;
    }
}
