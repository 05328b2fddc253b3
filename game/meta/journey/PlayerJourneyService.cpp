#include "game/meta/journey/PlayerJourneyService.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/Rounding.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/config/settings/JourneySettings.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/Features.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/Journey.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/meta/Deed.hpp"
#include "game/meta/journey/JourneyTaskRules.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/TasksData.hpp"

void PlayerJourneyService::Construct()
{
    _events->AddListener<&PlayerJourneyService::OnFeatureUnlocked>(this);
    _events->AddListener<&PlayerJourneyService::OnDeed>(this);
}

void PlayerJourneyService::Initialize()
{
    _isInitialized = true;
    for (const JourneyMissionRow& mission : _config->journeyMissions)
        if (!FindTask(mission))
            Log::Warning("The mission {} is passed by: there is no task \"{}\".", mission.id, mission.playerTaskId);
    if (IsFeatureUnlocked())
        SetUp();
}

// What opens it while the game starts, Initialize will see.
void PlayerJourneyService::OnFeatureUnlocked(const FeatureUnlockedEvent& event)
{
    if (event.feature == Feature::Journey && _isInitialized)
        SetUp();
}

bool PlayerJourneyService::IsFeatureUnlocked() const
{
    return _features->IsUnlocked(Feature::Journey);
}

const PlayerTaskRow* PlayerJourneyService::FindTask(const JourneyMissionRow& mission) const
{
    return _config->playerTasks.Find(mission.playerTaskId);
}

int PlayerJourneyService::CountWanted(PlayerTaskAction action, ItemId item) const
{
    const PlayerTaskRow* const task = GetCurrentTask();
    const bool isWanted = task && task->playerTaskAction == action && Contains(task->itemIds, item);
    return isWanted ? std::max(_task->GetPendingProgress(), 0) : 0;
}

// --- the start

void PlayerJourneyService::SetUp()
{
    LowerHighestIndex();
    CheckSavedMission();
    if (_record->currentJourneyMissionId.value_or("").empty())
        AssignNext();
    else
        Restore();
    CollectInBackground();
}

// By one completed mission at each start, so that one that was put in later reaches players who are past its place.
void PlayerJourneyService::LowerHighestIndex()
{
    if (_record->completedJourneyMissions.empty())
        return;
    int highest = 0;
    for (const std::string& id : _record->completedJourneyMissions)
        if (const JourneyMissionRow* const mission = _config->journeyMissions.Find(id);
            mission && mission->order < _record->highestCompletedJourneyMissionIndex)
            highest = std::max(highest, mission->order);
    _record->highestCompletedJourneyMissionIndex = highest;
}

// A balance may lack the mission that he is at. Another then takes its turn, until a start finds the first one again.
void PlayerJourneyService::CheckSavedMission()
{
    const std::string id = _record->currentJourneyMissionId.value_or("");
    const JourneyMissionRow* const mission = _config->journeyMissions.Find(id);
    auto& progress = _record->currentTaskProgressData;
    if (!mission || !FindTask(*mission) || IsEarlierOneInterrupted(*mission))
    {
        if (!id.empty() && progress)
            _record->interruptedJourneyMissions[id] = *progress;
        _record->currentJourneyMissionId = "";
    }
    else if (!progress || progress->id != mission->playerTaskId)
        progress = TaskProgressData{mission->playerTaskId};
}

bool PlayerJourneyService::IsEarlierOneInterrupted(const JourneyMissionRow& mission) const
{
    return std::ranges::any_of(_config->journeyMissions, [&](const JourneyMissionRow& other) {
        return other.order < mission.order && _record->interruptedJourneyMissions.Contains(other.id) && FindTask(other);
    });
}

// What he had reached when it was interrupted, or a new count.
TaskProgressData PlayerJourneyService::TakeProgress(const JourneyMissionRow& mission)
{
    const TaskProgressData reached = _record->interruptedJourneyMissions.Get(mission.id);
    _record->interruptedJourneyMissions.Erase(mission.id);
    return reached.id == mission.playerTaskId ? reached : TaskProgressData{mission.playerTaskId};
}

// Keeps a count for each task that may be done before its mission comes, also if this balance lacks it.
void PlayerJourneyService::CollectInBackground()
{
    auto& counts = _record->journeyTaskProgressDataDictionary;
    for (const JourneyMissionRow& mission : _config->journeyMissions)
        if (const PlayerTaskRow* const task = FindTask(mission);
            task && &mission != _mission && task->trackProgressInBackground && !counts.Contains(task->id))
            counts[task->id] = {task->id};
}

// --- the chain

void PlayerJourneyService::AssignNext()
{
    for (const JourneyMissionRow& mission : _config->journeyMissions)
        if ((mission.order >= _record->highestCompletedJourneyMissionIndex || mission.backwardsCompatible ||
             _record->interruptedJourneyMissions.Contains(mission.id)) &&
            !Contains(_record->completedJourneyMissions, mission.id) && FindTask(mission))
            return Assign(&mission);
    Assign(nullptr);
}

void PlayerJourneyService::Assign(const JourneyMissionRow* mission)
{
    _record->currentJourneyMissionId = mission ? mission->id : "";
    _record->currentTaskProgressData.reset();
    if (mission)
        _record->currentTaskProgressData = TakeProgress(*mission);
    Restore();
    _events->Raise(PlayerJourneyMissionChangedEvent{mission ? mission->id : "", _task.get()});
}

void PlayerJourneyService::Restore()
{
    _next.Cancel();
    _task = nullptr;
    _mission = _config->journeyMissions.Find(_record->currentJourneyMissionId.value_or(""));
    if (!_mission)
        return;
    const PlayerTaskRow& task = *FindTask(*_mission);
    TaskProgressData& saved = *_record->currentTaskProgressData;
    if (!saved.isClaimed)
        saved.progress = FindStartingProgress(task);
    _record->journeyTaskProgressDataDictionary.Erase(task.id);
    _task = std::make_unique<PlayerTaskInfo>(task, saved.progress, saved.isClaimed);
    if (saved.isClaimed)
        CompleteMission();
    else if (_task->IsComplete())
        ClaimSoon();
}

int PlayerJourneyService::FindStartingProgress(const PlayerTaskRow& task) const
{
    const int progress = _record->currentTaskProgressData->progress;
    if (const TaskProgressData* const early = _record->journeyTaskProgressDataDictionary.Find(task.id))
        return std::min(progress + early->progress, task.trackValue);
    return task.absoluteTrackValue && progress < task.trackValue ? SaturateToInt(_rules->MeasureNow(task)) : progress;
}

// --- the task

void PlayerJourneyService::OnDeed(const Deed& deed)
{
    if (!deed.task)
        return;
    const bool isMeasured = JourneyTaskRules::IsMeasured(*deed.task);
    if (!isMeasured)
        CountEarly(deed);
    if (_task && !_task->IsComplete() && deed.Fits(_task->GetRow()))
        SetProgress(isMeasured ? deed.value
                               : std::min<std::int64_t>(_task->GetProgress().GetValue() + deed.amount,
                                                        _task->GetRow().trackValue));
}

void PlayerJourneyService::CountEarly(const Deed& deed)
{
    for (const PlayerTaskRow* const task : _rules->GetTasks(*deed.task))
        if (TaskProgressData* const early = _record->journeyTaskProgressDataDictionary.Find(task->id);
            early && deed.Fits(*task))
            early->progress = static_cast<int>(std::min<std::int64_t>(early->progress + deed.amount, task->trackValue));
}

void PlayerJourneyService::SetProgress(std::int64_t progress)
{
    _record->currentTaskProgressData->progress = SaturateToInt(progress);
    _task->SetProgress(SaturateToInt(progress));
    _events->Raise(PlayerTaskProgressEvent{*_task});
    if (_task->IsReadyToClaim())
        ClaimSoon();
}

void PlayerJourneyService::ClaimSoon()
{
    _calls->Replace(_next, *this, Clock::Game, _config->journeySettings.delayBeforeAutoClaimingMission,
                    [this] { Claim(); });
}

void PlayerJourneyService::Claim()
{
    _record->currentTaskProgressData->isClaimed = true;
    Pay(_task->GetRow());
    _task->Claim();
    CompleteMission();
}

// Without a hero, between two levels, there is nobody from whom the money could fly.
void PlayerJourneyService::Pay(const PlayerTaskRow& task)
{
    const RewardChange why{RewardChangeReason::CompletePlayerJourneyTask, task.id};
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    if (task.currencyReward.IsValid() && hero)
        _events->Ask(GetCurrencyRewardEvent{task.currencyReward, hero->GetPosition() + Vector2(0, 2), why});
    else if (task.currencyReward.IsValid())
        _currencies->Change(task.currencyReward, why);
    else if (task.xpReward > 0)
        _events->Ask(GainExperienceEvent{task.xpReward, ExperienceReason::CompletePlayerJourneyTask});
}

void PlayerJourneyService::CompleteMission()
{
    const int completed = static_cast<int>(_record->completedJourneyMissions.size());
    _events->Raise(PlayerJourneyMissionCompletedEvent{_mission->id, completed});
    _record->CompleteJourneyMission();
    _record->highestCompletedJourneyMissionIndex =
        std::max(_record->highestCompletedJourneyMissionIndex, _mission->order);
    _calls->Replace(_next, *this, Clock::Game, _config->journeySettings.delayBeforeAssigningNextMission,
                    [this] { AssignNext(); });
}

// --- for tools

bool PlayerJourneyService::AssignJourneyMissionWithId(std::string_view id)
{
    const JourneyMissionRow* const mission = _config->journeyMissions.Find(id);
    if (!mission || !FindTask(*mission))
        return false;
    _features->Unlock(Feature::Journey);
    Assign(mission);
    return true;
}

void PlayerJourneyService::CompleteMissions(int amount)
{
    _features->Unlock(Feature::Journey);
    for (int i = 0; i < amount; ++i)
    {
        if (_task && _task->IsClaimed().GetValue())
            AssignNext();
        if (!_task)
            return;
        if (!_task->IsComplete())
            SetProgress(_task->GetRow().trackValue);
        Claim();
        AssignNext();
    }
}
