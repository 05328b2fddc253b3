#include "game/screens/daily/DailyTasksPopup.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/core/format/TimeFormatter.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/levels/flying/FlyUIElementService.hpp"
#include "game/screens/daily/RewardInfoWindow.hpp"

namespace
{
constexpr float LidTime = 0.45f, WalkTime = 0.5f, GlideTime = 0.3f;
}

void DailyTasksPopup::Describe(Fields<DailyTasksPopup>& fields)
{
    fields.Add<&DailyTasksPopup::_rows>("rows");
    fields.Add<&DailyTasksPopup::_chests>("chests");
    fields.Add<&DailyTasksPopup::_road>("road");
    fields.Add<&DailyTasksPopup::_points>("points");
    fields.Add<&DailyTasksPopup::_timeLeft>("timeLeft");
    fields.Add<&DailyTasksPopup::_star>("star");
    fields.Add<&DailyTasksPopup::_info>("info");
}

void DailyTasksPopup::Awake()
{
    _events->AddListener<&DailyTasksPopup::OnNewTasks>(this);
    ListenTo<DailyTasksCheatUsedEvent>(*_events, *this, &DailyTasksPopup::ShowAll);
    for (const auto& row : _rows)
        row->claimed.AddListener<&DailyTasksPopup::OnTaskClaimed>(this);
    for (const auto& chest : _chests)
        chest->tapped.AddListener<&DailyTasksPopup::OnChestTapped>(this);
}

void DailyTasksPopup::OnShow()
{
    _tasks->SetCurrentTasksAsDiscovered();
    ShowAll();
    _tasks->GetCountdownSeconds().Bind<&DailyTasksPopup::ShowTimeLeft>(this);
}

void DailyTasksPopup::OnNewTasks(const NewDailyTasksReadyEvent&)
{
    _tasks->SetCurrentTasksAsDiscovered();
    ShowAll();
    for (const auto& row : _rows)
        _tweens->Play(*this, PunchScale(row->GetObject(), Vector2(0.04f), 2), 0.4f, Ease::Linear).On(Clock::Frame);
}

void DailyTasksPopup::ShowAll()
{
    ShowTasks();
    ShowRoad();
}

void DailyTasksPopup::ShowTasks()
{
    const std::vector<DailyTaskInfo> tasks = _tasks->GetTasks();
    for (std::size_t i = 0; i < _rows.size(); ++i)
    {
        _rows[i]->GetObject().SetActive(i < tasks.size());
        if (i < tasks.size())
            _rows[i]->Setup(tasks[i]);
    }
}

void DailyTasksPopup::ReorderTasks()
{
    for (Tween& glide : std::exchange(_glides, {}))
        glide.Complete();
    std::map<std::string, Vector2> places;
    for (const auto& row : _rows)
        places[row->GetTaskId()] = row->GetObject().GetLocalPosition();
    ShowTasks();
    GetObject().Get<RectTransform>().UpdateLayout();
    for (const auto& row : _rows)
    {
        GameObject& object = row->GetObject();
        const Vector2 home = object.GetLocalPosition();
        const auto before = places.find(row->GetTaskId());
        if (before == places.end() || before->second == home)
            continue;
        object.SetLocalPosition(before->second);
        _glides.push_back(_tweens->Play(*this, MoveTo(object, home), GlideTime).On(Clock::Frame));
    }
}

void DailyTasksPopup::ShowRoad()
{
    const std::vector<RoadMilestoneInfo> milestones = _tasks->GetMilestones();
    for (std::size_t i = 0; i < _chests.size(); ++i)
    {
        _chests[i]->GetObject().SetActive(i < milestones.size());
        if (i < milestones.size())
            _chests[i]->Setup(milestones[i]);
    }
    _points->SetText(std::to_string(_tasks->GetCurrentRewardRoadProgress()));
    const float from = _road->GetPart(), to = FindRoadPart(milestones);
    _walk.Stop();
    _walk = _tweens->Play(
                       *this, [this, from, to](float part) { _road->SetPart(Mix(from, to, part)); }, WalkTime)
                .On(Clock::Frame);
}

// Straight from chest to chest, however many points lie between them.
float DailyTasksPopup::FindRoadPart(const std::vector<RoadMilestoneInfo>& milestones) const
{
    const int points = _tasks->GetCurrentRewardRoadProgress();
    float behind = 0, place = 0;
    for (std::size_t i = 0; i < std::min(milestones.size(), _chests.size()); ++i)
    {
        const auto ahead = static_cast<float>(milestones[i].row->progressPoint);
        const float next = _chests[i]->GetRoadPart();
        if (ahead > static_cast<float>(points))
            return Mix(place, next, std::clamp((static_cast<float>(points) - behind) / (ahead - behind), 0.0f, 1.0f));
        behind = ahead;
        place = next;
    }
    return milestones.empty() ? 0 : 1;
}

void DailyTasksPopup::ShowTimeLeft(double seconds)
{
    _timeLeft->SetText(_texts->Format("STR_TIMER_REFRESH_IN", {FormatTime(*_texts, seconds, TimeFormat::Countdown)}));
}

void DailyTasksPopup::OnTaskClaimed(DailyTaskDisplay& row, const std::string& taskId)
{
    if (!_tasks->ClaimTask(taskId))
        return ShowAll();
    _flights->Show("flying-star",
                   {.sprite = "icon-star",
                    .sourceOffset = row.GetStar().GetPosition(), // the row moves away below it
                    .target = _star,
                    .arrived =
                        [this, life = GetLife()] {
                            if (!life.expired())
                                ShowRoad();
                        }},
                   &GetObject());
    ReorderTasks();
}

// What is in it is the player's at once. The lid only shows it.
void DailyTasksPopup::OnChestTapped(DailyTaskRewardRoadMilestoneDisplay& chest)
{
    if (std::optional<RewardCollection> goods = _tasks->ClaimMilestone(chest.GetMilestoneId()))
    {
        chest.Open();
        _goods = std::move(goods);
        _inputBlock = BlockInput(*_events, InputType::UI, "a chest opens");
        _calls->In(*this, Clock::Frame, LidTime, [this] { ShowGoods(); });
        return;
    }
    for (const RoadMilestoneInfo& milestone : _tasks->GetMilestones())
        if (milestone.row->id == chest.GetMilestoneId() && !milestone.isClaimed)
            _info->Show(_tasks->GetMilestoneRewards(*milestone.row), chest.GetObject().GetPosition());
}

void DailyTasksPopup::ShowGoods()
{
    _inputBlock.Release();
    ShowTasks(); // what it paid may have been asked for
    if (const auto goods = std::exchange(_goods, std::nullopt))
        _events->Ask(OpenPopup(ResourcesClaimPopupPayload{*goods}));
}
