// Leads a new player through his first steps: he ropes an animal, then brings some home.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "game/meta/journey/HintTutorialSteps.hpp"

class Localization;
class SettingsAssets;
struct CattleCollectedEvent;
struct CaughtCattleEvent;
struct HintTutorialData;
struct HintTutorialSettings;
struct PlayerTasksData;

class HintTutorialService : public Owner
{
public:
    void Construct();
    void Initialize();

    HintTutorialStep GetCurrentStep() const;
    bool IsTutorialCompleted() const { return GetCurrentStep() == HintTutorialStep::Complete; }
    bool IsStepCompleted(HintTutorialStep step) const { return ::IsStepCompleted(step, GetCurrentStep()); }
    // Before the tutorial is over; those on the rope included.
    int GetCattleLeftToDeliver() const;
    // What the player is told to do; empty if there is nothing left.
    std::string GetCurrentStepText() const;

private:
    void OnCaught(const CaughtCattleEvent& event);
    void OnCollected(const CattleCollectedEvent& event);
    bool HasDeliveredAll() const;
    void AdvanceNextFrame();
    void Advance();

    Needed<SettingsAssets> _assets;
    Needed<HintTutorialData> _hints;
    Needed<const PlayerTasksData> _journey;
    const HintTutorialSettings* _settings = nullptr;
    Needed<const Localization> _texts;
    Needed<DelayedCalls> _calls;
    Needed<EventManager> _events;
    DelayedCall _advance;
};
