// A row of the daily tasks, and a chest on their road.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/meta/daily/DailyTasksService.hpp"

class Button;
class LocalizedText;
class ProgressBar;
class UiStates;
class UiText;

DEFINE_ENUM(DailyTaskDisplayState, Default, ReadyToClaim, Claimed);

class DailyTaskDisplay : public Component
{
public:
    static void Describe(Fields<DailyTaskDisplay>& fields);

    void Setup(const DailyTaskInfo& task);
    const std::string& GetTaskId() const { return _taskId; }
    // The points that fly to the road from here.
    GameObject& GetStar() const { return *_star; }

    Signal<DailyTaskDisplay&, const std::string&> claimed; // by the player's tap: which task

protected:
    void Awake() override;

private:
    void OnClaimTapped() { claimed.Notify(*this, _taskId); }

    Ref<UiStates> _states;
    Ref<GameObject> _star;
    Ref<UiText> _points, _progress;
    Ref<LocalizedText> _title;
    Ref<ProgressBar> _bar;
    Ref<GameObject> _hardSign;
    Ref<Button> _claim;
    std::string _taskId;
};

DEFINE_ENUM(RoadChestState, Closed, ReadyToClaim, Claimed);

class DailyTaskRewardRoadMilestoneDisplay : public Component
{
public:
    static void Describe(Fields<DailyTaskRewardRoadMilestoneDisplay>& fields);

    void Setup(const RoadMilestoneInfo& milestone);
    // The lid springs up.
    void Open();
    const std::string& GetMilestoneId() const { return _milestoneId; }
    // How far along the road it stands, 0 to 1.
    float GetRoadPart() const;

    Signal<DailyTaskRewardRoadMilestoneDisplay&> tapped;

protected:
    void Awake() override;

private:
    void OnTapped() { tapped.Notify(*this); }
    void SetState(RoadChestState state);

    Needed<Tweens> _tweens;
    Ref<UiStates> _states;
    Ref<UiText> _points;
    Ref<Button> _button;
    Ref<GameObject> _picture; // hops while it can be opened
    std::string _milestoneId;
    Tween _hop;
};
