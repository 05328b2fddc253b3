// A place in a level that the player is led to: while he is at the mission that names it, or at that first step. It
// stands on the place's template, or below it where the arrow is to bounce. From a way out he is led to the places of
// other lands, too.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Journey.hpp"
#include "game/meta/guidance/LocationMarkerService.hpp"

class HintTutorialService;
class PlayerJourneyService;

class TargetLocationMarker : public Component
{
public:
    static void Describe(Fields<TargetLocationMarker>& fields);

    // What missions call it, and what lies behind it.
    std::vector<std::string> GetPlaces() const;
    const std::string& GetId() const { return _id; }
    HintTutorialStep GetHintTutorialStep() const { return _hintTutorialStep; }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnStepChanged(const HintTutorialCurrentStepChangedEvent&) { Refresh(); }
    void OnMissionChanged(const PlayerJourneyMissionChangedEvent&) { Refresh(); }
    void OnTaskProgress(const PlayerTaskProgressEvent&) { Refresh(); }
    bool IsWanted() const;
    void Refresh();

    Needed<LocationMarkerService> _markers;
    Needed<const PlayerJourneyService> _journey;
    Needed<const HintTutorialService> _tutorial;
    Needed<EventManager> _events;

    std::string _id;                   // what missions call it
    std::vector<std::string> _leadsTo; // places and material of other lands, which one sets out for from here
    HintTutorialStep _hintTutorialStep = HintTutorialStep::None;
    TargetLocationMarkerData _marker{.showPosition = true, .showDirection = true};
    Hold _shown;
};
