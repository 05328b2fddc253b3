#include "engine/base/EventManager.hpp"
#include "engine/base/Rounding.hpp"
#include "game/debug/catalogue/Catalogue.hpp"
#include "game/debug/catalogue/FieldNumber.hpp"
#include "game/debug/catalogue/TriggerGameActionCheat.hpp"
#include "game/meta/daily/DailyTasksService.hpp"

namespace
{
class AddRewardRoadProgressPointsCheat : public FieldButtonCheat
{
public:
    AddRewardRoadProgressPointsCheat() : FieldButtonCheat("10") {}
    std::string GetText() const override { return "Add road points"; }
    bool Execute() override
    {
        const auto points = ReadFieldNumber(GetFieldText());
        if (points)
        {
            _tasks->AddRoadPoints(SaturateToInt(*points));
            _events->Raise(DailyTasksCheatUsedEvent());
        }
        return points.has_value();
    }

private:
    Needed<DailyTasksService> _tasks;
    Needed<EventManager> _events;
};

class IncreaseAllTaskProgressCheat : public IButtonCheat
{
public:
    std::string GetText() const override { return "Increase all task progress"; }
    void Execute() override
    {
        _tasks->IncreaseAllTasksProgress();
        _events->Raise(DailyTasksCheatUsedEvent());
    }

private:
    Needed<DailyTasksService> _tasks;
    Needed<EventManager> _events;
};

class FakeDailyTaskTimerFinishedCheat : public IButtonCheat
{
public:
    std::string GetText() const override { return "Fake daily task timer finished"; }
    void Execute() override { _tasks->Refresh(); }

private:
    Needed<DailyTasksService> _tasks;
};
} // namespace

Cheats MakeDailyTaskCheats(const CheatFactory& factory)
{
    return {factory.Create<AddRewardRoadProgressPointsCheat>(), factory.Create<IncreaseAllTaskProgressCheat>(),
            factory.Create<FakeDailyTaskTimerFinishedCheat>(), factory.Create<TriggerGameActionCheat>()};
}
