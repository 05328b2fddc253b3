#include "game/meta/guidance/LocationMarkerService.hpp"

#include "engine/base/Fields.hpp"

void TargetLocationMarkerData::Describe(Fields<TargetLocationMarkerData>& fields)
{
    fields.Add<&TargetLocationMarkerData::showPosition>("showPosition");
    fields.Add<&TargetLocationMarkerData::showDirection>("showDirection");
    fields.Add<&TargetLocationMarkerData::arrowHintSettings>("arrow");
}

Hold LocationMarkerService::AddTargetLocationMarker(const TargetLocationMarkerPtr& marker)
{
    Hold arrow;
    if (marker->showPosition && marker->target)
        arrow = _arrows->ShowArrow(*marker->target, marker->arrowHintSettings);
    _shown.push_back({marker, std::move(arrow)});
    if (marker->showDirection && !_direction.GetValue())
        _direction.SetValue(marker);
    return Hold([this, marker, life = GetLife()] {
        if (!life.expired())
            Remove(marker);
    });
}

// The one that was there first has its say.
void LocationMarkerService::Remove(const TargetLocationMarkerPtr& marker)
{
    const auto found = std::ranges::find(_shown, marker, &Shown::marker);
    if (found == _shown.end())
        return;
    const Shown gone = std::move(*found); // its arrow goes once the list is in order
    _shown.erase(found);
    if (marker->showDirection)
        _direction.SetValue(!_shown.empty() && _shown.front().marker->showDirection ? _shown.front().marker : nullptr);
}
