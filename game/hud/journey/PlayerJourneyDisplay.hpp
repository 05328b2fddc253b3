// The sheet of paper with the current mission. It rings when the mission is done; if nobody can see it then, as soon as
// somebody can.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Features.hpp"
#include "game/contracts/Journey.hpp"

class Feedbacks;
class HudElement;
class PlayerJourneyService;
class PlayerTaskDisplay;
class UiStates;

// clang-format off
#define PLAYER_JOURNEY_DISPLAY_STATES(X) X(Inactive, 0) X(Active, 588641) X(NoMissions, 812332)
DEFINE_IDS(PlayerJourneyDisplayState, PLAYER_JOURNEY_DISPLAY_STATES);
// clang-format on

class PlayerJourneyDisplay : public Component
{
public:
    static void Describe(Fields<PlayerJourneyDisplay>& fields);

protected:
    void Start() override;
    void Update() override;

private:
    void OnMissionChanged(const PlayerJourneyMissionChangedEvent& event);
    void OnTaskProgress(const PlayerTaskProgressEvent& event) { RingIfDone(event.playerTaskInfo); }
    void OnFeatureShown(const FeatureShownEvent& event);
    void ShowTask(bool isAnimated);
    void ShowState();
    void RingIfDone(const PlayerTaskInfo& task);

    Needed<const PlayerJourneyService> _journey;
    Needed<const IFeatures> _features;
    Needed<EventManager> _events;
    Needed<Feedbacks> _feedbacks;
    Ref<UiStates> _states;
    Ref<PlayerTaskDisplay> _task;
    Ref<HudElement> _element;
    bool _isToRing = false;
    Tween _ring;
};
