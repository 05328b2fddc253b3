#include "game/meta/guidance/TargetLocationMarker.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/meta/journey/HintTutorialService.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"

void TargetLocationMarker::Enter(ComponentTypes& types)
{
    types.Add<TargetLocationMarker>("TargetLocationMarker");
}

void TargetLocationMarker::Describe(Fields<TargetLocationMarker>& fields)
{
    fields.Add<&TargetLocationMarker::_id>("id");
    fields.Add<&TargetLocationMarker::_hintTutorialStep>("hintTutorialStep");
    fields.Add<&TargetLocationMarker::_marker>("marker");
}

void TargetLocationMarker::Construct(LocationMarkerService& markers, const PlayerJourneyService& journey,
                                     const HintTutorialService& tutorial, EventManager& events)
{
    _markers = &markers;
    _journey = &journey;
    _tutorial = &tutorial;
    _events = &events;
}

void TargetLocationMarker::OnEnable()
{
    _events->AddListener<&TargetLocationMarker::OnStepChanged>(this);
    _events->AddListener<&TargetLocationMarker::OnMissionChanged>(this);
    _events->AddListener<&TargetLocationMarker::OnTaskProgress>(this);
    Refresh();
}

void TargetLocationMarker::OnDisable()
{
    _events->RemoveListener<&TargetLocationMarker::OnStepChanged>(this);
    _events->RemoveListener<&TargetLocationMarker::OnMissionChanged>(this);
    _events->RemoveListener<&TargetLocationMarker::OnTaskProgress>(this);
    _shown.Release();
}

bool TargetLocationMarker::IsWanted() const
{
    if (_hintTutorialStep != HintTutorialStep::None && _hintTutorialStep == _tutorial->GetCurrentStep())
        return true;
    const PlayerTaskInfo* const task = _journey->GetCurrentPlayerTaskInfo();
    return task && !task->IsComplete() && !_id.empty() && task->GetRow().targetLocationMarkerId == _id;
}

void TargetLocationMarker::Refresh()
{
    if (!IsWanted())
        return _shown.Release();
    if (_shown)
        return;
    const auto marker = std::make_shared<TargetLocationMarkerData>(_marker);
    marker->target = &GetObject();
    _shown = _markers->AddTargetLocationMarker(marker);
}
