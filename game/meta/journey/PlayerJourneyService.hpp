// The chain of missions that leads the player through the game. One is current, with one task. Done, it is paid after a
// moment, and after another the next one comes.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "game/contracts/Journey.hpp"
#include "game/meta/journey/PlayerTaskInfo.hpp"

#include <memory>

class Config;
class GameplayManagementService;
class IFeatures;
class IPlayerCurrencyService;
class JourneyTaskRules;
struct Deed;
struct FeatureUnlockedEvent;
struct PlayerTasksData;
struct TaskProgressData;

class PlayerJourneyService : public IPlayerJourney, public Owner
{
public:
    void Construct();
    void Initialize();

    bool IsFeatureUnlocked() const;
    // Both stay until the next one comes. Null after the last one.
    const JourneyMissionRow* GetCurrentJourneyMission() const { return _mission; }
    const PlayerTaskInfo* GetCurrentPlayerTaskInfo() const { return _task.get(); }
    const PlayerTaskRow* GetCurrentTask() const override { return _task ? &_task->GetRow() : nullptr; }
    const PlayerTaskRow* GetUnfinishedTask() const override
    {
        return _task && !_task->IsComplete() ? &_task->GetRow() : nullptr;
    }
    int CountWanted(PlayerTaskAction action, ItemId item) const override;

    // --- for tools. Each opens the journey if it is shut.
    // False if there is no such mission.
    bool AssignJourneyMissionWithId(std::string_view id);
    // Ends so many, each paid at once.
    void CompleteMissions(int amount);

private:
    void OnFeatureUnlocked(const FeatureUnlockedEvent& event);
    void OnDeed(const Deed& deed);
    // For the tasks yet to come that count already.
    void CountEarly(const Deed& deed);
    const PlayerTaskRow* FindTask(const JourneyMissionRow& mission) const;

    void SetUp();
    void LowerHighestIndex();
    void CheckSavedMission();
    bool IsEarlierOneInterrupted(const JourneyMissionRow& mission) const;
    TaskProgressData TakeProgress(const JourneyMissionRow& mission);
    void CollectInBackground();

    void AssignNext();
    void Assign(const JourneyMissionRow* mission);
    void Restore();
    int FindStartingProgress(const PlayerTaskRow& task) const;

    void SetProgress(std::int64_t progress);
    void ClaimSoon();
    void Claim();
    void Pay(const PlayerTaskRow& task);
    void CompleteMission();

    Needed<const Config> _config;
    Needed<PlayerTasksData> _record;
    Needed<IFeatures> _features;
    Needed<GameplayManagementService> _gameplay;
    Needed<IPlayerCurrencyService> _currencies;
    Needed<const JourneyTaskRules> _rules;
    Needed<DelayedCalls> _calls;
    Needed<EventManager> _events;

    bool _isInitialized = false;
    const JourneyMissionRow* _mission = nullptr;
    std::unique_ptr<PlayerTaskInfo> _task;
    DelayedCall _next; // the claim, or the next mission
};
