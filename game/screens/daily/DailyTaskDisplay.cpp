#include "game/screens/daily/DailyTaskDisplay.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/UiStates.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "game/core/localization/LocalizedText.hpp"

namespace
{
constexpr float TextMargin = 8; // of the progress, at both ends of its bar
}

void DailyTaskDisplay::Describe(Fields<DailyTaskDisplay>& fields)
{
    fields.Add<&DailyTaskDisplay::_states>("states");
    fields.Add<&DailyTaskDisplay::_star>("star");
    fields.Add<&DailyTaskDisplay::_points>("points");
    fields.Add<&DailyTaskDisplay::_title>("title");
    fields.Add<&DailyTaskDisplay::_bar>("bar");
    fields.Add<&DailyTaskDisplay::_progress>("progress");
    fields.Add<&DailyTaskDisplay::_hardSign>("hardSign");
    fields.Add<&DailyTaskDisplay::_claim>("claim");
}

void DailyTaskDisplay::Awake()
{
    _claim->tapped.AddListener<&DailyTaskDisplay::OnClaimTapped>(this);
}

void DailyTaskDisplay::Setup(const DailyTaskInfo& task)
{
    using enum DailyTaskDisplayState;
    _taskId = task.row->id;
    _title->SetKey(task.row->titleIdentifier);
    _points->SetText(std::to_string(task.points));
    const int target = std::max(task.row->trackValue, 1), progress = std::min(task.progress, target);
    _progress->SetText(std::to_string(progress) + "/" + std::to_string(target));
    _bar->SetPart(static_cast<float>(progress) / static_cast<float>(target));
    _hardSign->SetActive(task.row->isHard);
    const DailyTaskDisplayState state = task.isClaimed ? Claimed : task.IsComplete() ? ReadyToClaim : Default;
    _states->SetState(state);
    // The button covers the end of the bar.
    const float covered = state == ReadyToClaim ? _claim->GetObject().Get<RectTransform>().GetSizeDelta().x : 0;
    _progress->GetObject().Get<RectTransform>().SetOffsets({TextMargin, 0}, {-TextMargin - covered, 0});
}

void DailyTaskRewardRoadMilestoneDisplay::Describe(Fields<DailyTaskRewardRoadMilestoneDisplay>& fields)
{
    using D = DailyTaskRewardRoadMilestoneDisplay;
    fields.Add<&D::_states>("states");
    fields.Add<&D::_points>("points");
    fields.Add<&D::_button>("button");
    fields.Add<&D::_picture>("picture");
}

void DailyTaskRewardRoadMilestoneDisplay::Awake()
{
    _button->tapped.AddListener<&DailyTaskRewardRoadMilestoneDisplay::OnTapped>(this);
}

float DailyTaskRewardRoadMilestoneDisplay::GetRoadPart() const
{
    return GetObject().Get<RectTransform>().GetAnchors().min.x;
}

void DailyTaskRewardRoadMilestoneDisplay::Setup(const RoadMilestoneInfo& milestone)
{
    using enum RoadChestState;
    _milestoneId = milestone.row->id;
    _points->SetText(std::to_string(milestone.row->progressPoint));
    SetState(milestone.isClaimed ? Claimed : milestone.isReached ? ReadyToClaim : Closed);
}

void DailyTaskRewardRoadMilestoneDisplay::SetState(RoadChestState state)
{
    _states->SetState(state);
    if (state != RoadChestState::ReadyToClaim)
        _hop.Rewind();
    else if (!_hop.IsPlaying())
        _hop = _tweens
                   ->Play(*this, Sequence()
                                     .Append(MoveBy(*_picture, {0, 12}), 0.18f)
                                     .Append(MoveBy(*_picture, {0, -12}), 0.2f, Ease::InQuad)
                                     .Pause(0.9f))
                   .On(Clock::Frame)
                   .Repeat(Tween::Forever);
}

void DailyTaskRewardRoadMilestoneDisplay::Open()
{
    SetState(RoadChestState::Claimed);
    _hop = _tweens->Play(*this, PunchScale(GetObject(), Vector2(0.25f), 3), 0.4f, Ease::Linear).On(Clock::Frame);
}
