#include "game/hud/journey/PlayerTaskDisplay.hpp"

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Hop.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiStates.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/core/format/CurrencyFormatter.hpp"
#include "game/core/localization/LocalizedText.hpp"
#include "game/meta/journey/PlayerTaskInfo.hpp"
#include "game/ui/LevelProgressionSettings.hpp"

namespace
{
constexpr float EntranceTime = 0.35f;

// A task about a thing shows it, or the first of several that will do.
std::string FindPicture(const PlayerTaskRow& task)
{
    return task.itemIds.empty() ? "Task_" + std::string(NameOf(task.playerTaskAction))
                                : std::string(NameOf(task.itemIds.front()));
}
} // namespace

void PlayerTaskDisplay::Describe(Fields<PlayerTaskDisplay>& fields)
{
    fields.Add<&PlayerTaskDisplay::_states>("states");
    fields.Add<&PlayerTaskDisplay::_picture>("picture");
    fields.Add<&PlayerTaskDisplay::_description>("description");
    fields.Add<&PlayerTaskDisplay::_bar>("bar");
    fields.Add<&PlayerTaskDisplay::_progress>("progress");
    fields.Add<&PlayerTaskDisplay::_reward>("reward");
    fields.Add<&PlayerTaskDisplay::_rewardIcon>("rewardIcon");
    fields.Add<&PlayerTaskDisplay::_rewardAmount>("rewardAmount");
    fields.Add<&PlayerTaskDisplay::_done>("done");
}

void PlayerTaskDisplay::Construct()
{
    _settings = &_assets->Get<LevelProgressionSettings>();
}

void PlayerTaskDisplay::Setup(const PlayerTaskInfo& task, bool isAnimated)
{
    if (_task == &task)
    {
        task.GetProgress().UnBind<&PlayerTaskDisplay::OnProgress>(this);
        task.IsClaimed().UnBind<&PlayerTaskDisplay::OnClaimed>(this);
    }
    _task = &task;
    _picture->SetSprite(FindPicture(task.GetRow()));
    _description->SetKey(task.GetRow().descriptionIdentifier);
    ShowReward();
    task.GetProgress().Bind<&PlayerTaskDisplay::OnProgress>(this);
    task.IsClaimed().Bind<&PlayerTaskDisplay::OnClaimed>(this);
    if (!isAnimated || task.IsComplete())
        return;
    Hop(_entrance, *_tweens, *this, GetObject(), 0.12f, 4, EntranceTime);
}

void PlayerTaskDisplay::OnProgress()
{
    const PlayerTaskRow& row = _task->GetRow();
    const bool isToggle = row.absoluteTrackValue && row.absoluteDisplayAsToggle;
    const int target = isToggle ? 1 : row.trackValue;
    const int progress = isToggle ? _task->IsComplete() : std::min(_task->GetProgress().GetValue(), target);
    _progress->SetText(std::to_string(progress) + "/" + std::to_string(target));
    _bar->SetPart(static_cast<float>(progress) / static_cast<float>(std::max(target, 1)));
    ShowState();
}

void PlayerTaskDisplay::OnClaimed(bool isClaimed)
{
    if (isClaimed)
    {
        _claim.Complete(); // so that it keeps its size
        _claim = _feedbacks->Play(*this, "ui-claim", {.at = {}, .object = _done.Get()});
    }
    ShowState();
}

void PlayerTaskDisplay::ShowState()
{
    using enum PlayerTaskDisplayState;
    _states->SetState(_task->IsClaimed().GetValue() ? Claimed : _task->IsComplete() ? ReadyToClaim : Default);
}

void PlayerTaskDisplay::ShowReward()
{
    const PlayerTaskRow& row = _task->GetRow();
    const bool isMoney = row.currencyReward.IsValid();
    _reward->SetActive(isMoney || row.xpReward > 0);
    _rewardIcon->SetSprite(isMoney ? std::string(NameOf(row.currencyReward.currency)) : _settings->experienceIcon.name);
    _rewardAmount->SetText(ToShortenedCurrency(isMoney ? row.currencyReward.amount : row.xpReward));
}
