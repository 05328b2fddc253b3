// Which tasks there are of each kind, and where one that measures what there is begins.
#pragma once

#include "engine/base/Needed.hpp"
#include "engine/base/OrderedMap.hpp"
#include "engine/base/Owner.hpp"
#include "game/config/rows/JourneyRows.hpp"

#include <span>

class Config;
class EquipmentService;
class IGameActionsService;
class LevelProgressionService;
struct BuildingsData;
struct ProgressionData;

class JourneyTaskRules : public Owner
{
public:
    void Construct();

    // Whether its tasks ask what there is, instead of counting what happens.
    static bool IsMeasured(PlayerTaskAction action);

    std::span<const PlayerTaskRow* const> GetTasks(PlayerTaskAction action) const;
    // 0 for what is counted instead.
    std::int64_t MeasureNow(const PlayerTaskRow& task) const;

private:
    Needed<const Config> _config;
    Needed<const BuildingsData> _buildings;
    Needed<const ProgressionData> _progression;
    Needed<EquipmentService> _equipment;
    Needed<LevelProgressionService> _levels;
    Needed<IGameActionsService> _actions;
    OrderedMap<PlayerTaskAction, std::vector<const PlayerTaskRow*>> _tasks;
};
