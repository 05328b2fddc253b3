// What there is to do today, and the road of chests that it leads along. A claimed task's points fly to the road; a
// chest that is reached opens at a tap, any other shows what is in it. At midnight all of it changes before the
// player's eyes.
#pragma once

#include "game/contracts/Input.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/screens/daily/DailyTaskDisplay.hpp"

class FlyUIElementService;
class Localization;
class RewardInfoWindow;

class DailyTasksPopup : public Popup<DailyTasksPopupPayload>
{
public:
    static void Describe(Fields<DailyTasksPopup>& fields);

protected:
    void Awake() override;
    void OnShow() override;
    void OnHide() override { ShowGoods(); }

private:
    void OnNewTasks(const NewDailyTasksReadyEvent&);
    void OnTaskClaimed(DailyTaskDisplay& row, const std::string& taskId);
    void OnChestTapped(DailyTaskRewardRoadMilestoneDisplay& chest);
    void ShowAll();
    void ShowTasks();
    // The same, and each glides from where it stood.
    void ReorderTasks();
    void ShowRoad();
    void ShowTimeLeft(double seconds);
    void ShowGoods();
    float FindRoadPart(const std::vector<RoadMilestoneInfo>& milestones) const;

    Needed<DailyTasksService> _tasks;
    Needed<FlyUIElementService> _flights;
    Needed<const Localization> _texts;
    Needed<Tweens> _tweens;
    Needed<DelayedCalls> _calls;
    Needed<EventManager> _events;

    std::vector<Ref<DailyTaskDisplay>> _rows;
    std::vector<Ref<DailyTaskRewardRoadMilestoneDisplay>> _chests; // along the road
    Ref<ProgressBar> _road;
    Ref<UiText> _points, _timeLeft;
    Ref<GameObject> _star; // where claimed points fly to
    Ref<RewardInfoWindow> _info;

    std::optional<RewardCollection> _goods; // out of the chest that opens now
    Hold _inputBlock;
    std::vector<Tween> _glides;
    Tween _walk;
};
