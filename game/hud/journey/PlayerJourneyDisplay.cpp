#include "game/hud/journey/PlayerJourneyDisplay.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiStates.hpp"
#include "game/contracts/Features.hpp"
#include "game/hud/HudElement.hpp"
#include "game/hud/journey/PlayerTaskDisplay.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"

void PlayerJourneyDisplay::Describe(Fields<PlayerJourneyDisplay>& fields)
{
    fields.Add<&PlayerJourneyDisplay::_states>("states");
    fields.Add<&PlayerJourneyDisplay::_task>("task");
    fields.Add<&PlayerJourneyDisplay::_element>("element");
}

void PlayerJourneyDisplay::Start()
{
    _events->AddListener<&PlayerJourneyDisplay::OnMissionChanged>(this);
    _events->AddListener<&PlayerJourneyDisplay::OnTaskProgress>(this);
    _events->AddListener<&PlayerJourneyDisplay::OnFeatureShown>(this);
    ShowTask(false);
    ShowState();
}

void PlayerJourneyDisplay::OnMissionChanged(const PlayerJourneyMissionChangedEvent&)
{
    ShowTask(true);
    ShowState();
}

void PlayerJourneyDisplay::OnFeatureShown(const FeatureShownEvent& event)
{
    if (event.feature == Feature::Journey)
        ShowState();
}

void PlayerJourneyDisplay::ShowTask(bool isAnimated)
{
    const PlayerTaskInfo* const task = _journey->GetCurrentPlayerTaskInfo();
    if (!task)
        return;
    _task->Setup(*task, isAnimated);
    RingIfDone(*task);
}

void PlayerJourneyDisplay::ShowState()
{
    using enum PlayerJourneyDisplayState;
    _states->SetState(!_features->IsShown(Feature::Journey)  ? Inactive
                      : _journey->GetCurrentPlayerTaskInfo() ? Active
                                                             : NoMissions);
}

void PlayerJourneyDisplay::RingIfDone(const PlayerTaskInfo& task)
{
    _isToRing |= task.IsReadyToClaim();
}

void PlayerJourneyDisplay::Update()
{
    if (_isToRing && _element->IsShown() && _features->IsShown(Feature::Journey))
    {
        _isToRing = false;
        _ring.Complete();
        _ring = _feedbacks->Play(*this, "mission-done", {.at = {}, .object = &GetObject()});
    }
}
