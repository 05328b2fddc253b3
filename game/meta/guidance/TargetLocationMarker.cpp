#include "game/meta/guidance/TargetLocationMarker.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/meta/journey/HintTutorialService.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"
#include "game/playerdata/record/Lists.hpp"

void TargetLocationMarker::Describe(Fields<TargetLocationMarker>& fields)
{
    fields.Add<&TargetLocationMarker::_id>("id");
    fields.Add<&TargetLocationMarker::_leadsTo>("leadsTo");
    fields.Add<&TargetLocationMarker::_hintTutorialStep>("hintTutorialStep");
    fields.Add<&TargetLocationMarker::_marker>("marker");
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

std::vector<std::string> TargetLocationMarker::GetPlaces() const
{
    std::vector<std::string> places = _leadsTo;
    AddOnce(places, _id);
    return places;
}

bool TargetLocationMarker::IsWanted() const
{
    if (_hintTutorialStep != HintTutorialStep::None && _hintTutorialStep == _tutorial->GetCurrentStep())
        return true;
    const PlayerTaskInfo* const task = _journey->GetCurrentPlayerTaskInfo();
    if (!task || task->IsComplete() || task->GetRow().targetLocationMarkerId.empty())
        return false;
    const std::string& place = task->GetRow().targetLocationMarkerId;
    return place == _id || Contains(_leadsTo, place);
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
