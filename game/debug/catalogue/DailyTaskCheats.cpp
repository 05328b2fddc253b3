#include "engine/base/EventManager.hpp"
#include "game/debug/catalogue/Catalogue.hpp"
#include "game/meta/daily/DailyTasksService.hpp"

void ListDailyTaskCheats(CheatList& cheats)
{
    cheats.Number("Add road points", 10, [](int points, DailyTasksService& tasks, EventManager& events) {
        tasks.AddRoadPoints(points);
        events.Raise(DailyTasksCheatUsedEvent());
        return true;
    });
    cheats.Button("Increase all task progress", [](DailyTasksService& tasks, EventManager& events) {
        tasks.IncreaseAllTasksProgress();
        events.Raise(DailyTasksCheatUsedEvent());
    });
    cheats.Button("Fake daily task timer finished", [](DailyTasksService& tasks) { tasks.Refresh(); });
    ListTriggerGameAction(cheats);
}
