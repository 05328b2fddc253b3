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
    _shown.push_back({marker, {}});
    ShowArrows();
    if (marker->showDirection && (marker->comesFirst || !_direction.GetValue()))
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
    ShowArrows();
    if (!marker->showDirection)
        return;
    const TargetLocationMarkerPtr next = FindFirst();
    _direction.SetValue(next && next->showDirection ? next : nullptr);
}

TargetLocationMarkerPtr LocationMarkerService::FindFirst() const
{
    const auto first = std::ranges::find_if(_shown, [](const Shown& shown) { return shown.marker->comesFirst; });
    if (first != _shown.end())
        return first->marker;
    return _shown.empty() ? nullptr : _shown.front().marker;
}

void LocationMarkerService::ShowArrows()
{
    const TargetLocationMarkerPtr first = FindFirst();
    for (auto& [marker, arrow] : _shown)
        if (!marker->showPosition || !marker->target || (first->comesFirst && !marker->comesFirst))
            arrow.Release();
        else if (!arrow)
            arrow = _arrows->ShowArrow(*marker->target, marker->arrowHintSettings);
}
