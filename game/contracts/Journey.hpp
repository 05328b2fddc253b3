// What is said about the player's way through the game: first steps, missions, dialogs.
#pragma once

#include "game/contracts/ids/ItemIds.hpp"
#include "game/contracts/ids/JourneyIds.hpp"

#include <string>

class PlayerTaskInfo;
struct PlayerTaskRow;

class IPlayerJourney
{
public:
    virtual ~IPlayerJourney() = default;
    // What the mission asks for now. Null without a mission.
    virtual const PlayerTaskRow* GetCurrentTask() const = 0;
    // Null also once it is done, and only has to be paid.
    virtual const PlayerTaskRow* GetUnfinishedTask() const = 0;
    // How many more of an item the mission wants bought, or made.
    virtual int CountWanted(PlayerTaskAction action, ItemId item) const = 0;
};

struct HintTutorialCurrentStepChangedEvent
{
    HintTutorialStep hintTutorialStep; // the new one
};
// A step is done. The next one has not begun yet.
struct HintTutorialStepCompletedEvent
{
    HintTutorialStep hintTutorialStep;
    int tutorialStepOrderIndex; // from 0
};
// Closer to its end, and not there yet.
struct HintTutorialStepProgressUpdatedEvent
{
};

struct PlayerJourneyMissionChangedEvent
{
    std::string journeyMissionId;         // empty after the last one
    const PlayerTaskInfo* playerTaskInfo; // null if there is none
};
struct PlayerTaskProgressEvent
{
    const PlayerTaskInfo& playerTaskInfo;
};
struct PlayerJourneyMissionCompletedEvent
{
    std::string journeyMissionId;
    int journeyMissionsCompleted; // before this one
};

// Read to the end, or skipped.
struct DialogFinishedEvent
{
    std::string dialogId;
    bool wasSkipped;
};
