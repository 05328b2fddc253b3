#include "game/hud/maps/LocationTrackerUI.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/Graphic.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"

namespace
{
// Calls with the box of each thing that is seen at or below the object.
template <class Visit>
void ForEachSeen(const GameObject& object, const Visit& visit)
{
    const auto* const group = object.Find<CanvasGroup>();
    if (!object.IsActive() || (group && group->GetAlpha() == 0))
        return;
    if (const auto* const graphic = object.Find<Graphic>())
        return visit(graphic->GetRectTransform().GetWorldBox());
    for (const GameObject* const child : object.GetChildren())
        ForEachSeen(*child, visit);
}
} // namespace

void LocationMarker::Describe(Fields<LocationMarker>& fields)
{
    fields.Add<&LocationMarker::_arrow>("arrow");
    fields.Add<&LocationMarker::_icon>("icon");
    fields.Add<&LocationMarker::_distance>("distance");
}

void LocationMarker::Setup(TrackableLocation location)
{
    _icon->SetSprite(location == TrackableLocation::Campfire ? "icon-bonfire" : "icon-cow");
    FadeTo(GetObject(), 0)(1);
}

void LocationMarker::Fade(bool isVisible)
{
    if (std::exchange(_isVisible, isVisible) == isVisible)
        return;
    _fading.Stop();
    _fading = _tweens->Play(*this, FadeTo(GetObject(), isVisible ? 1.0f : 0.0f), 0.25f).On(Clock::Frame);
}

void LocationMarker::Show(Vector2 position, int distance, Vector2 direction)
{
    GetObject().SetLocalPosition(position);
    _arrow->SetLocalRotation(ToDegrees(std::atan2(direction.y, direction.x)));
    // Below the ring, unless the arrow is there.
    const bool isArrowBelow = direction.y < -std::abs(direction.x) / 2;
    _distance->GetObject().SetLocalPosition(_arrow->GetLocalPosition() + Vector2(0, isArrowBelow ? 40 : -40));
    if (std::exchange(_shownDistance, distance) != distance)
        _distance->SetText(std::to_string(distance) + "m");
    Fade(true);
}

void LocationMarker::Hide()
{
    Fade(false);
}

void LocationTrackerUI::Describe(Fields<LocationTrackerUI>& fields)
{
    fields.Add<&LocationTrackerUI::_marker>("marker");
    fields.Add<&LocationTrackerUI::_outOfSightOffset>("outOfSightOffset");
    fields.Add<&LocationTrackerUI::_edgeOffset>("edgeOffset");
}

void LocationTrackerUI::Start()
{
    for (const auto& [location, name] : MembersOf<TrackableLocation>())
    {
        auto& marker = _templates->Create<LocationMarker>(_marker, &GetObject());
        marker.Setup(location);
        _markers.emplace_back(location, &marker);
    }
}

const ITrackable* LocationTrackerUI::FindNearest(TrackableLocation location, Vector2 from) const
{
    const ITrackable* nearest = nullptr;
    float distance = 0;
    for (const ITrackable* const place : _places->GetTrackables(location))
        if (const float away = glm::distance(place->GetTrackedPosition(), from);
            place->IsDiscovered() && (!nearest || away < distance))
        {
            nearest = place;
            distance = away;
        }
    return nearest;
}

void LocationTrackerUI::FindPieces()
{
    for (const GameObject* const other : GetObject().GetParent()->GetChildren())
        if (other != &GetObject())
            ForEachSeen(*other, [this](const Rect& box) {
                _pieces.push_back(
                    {GetObject().ToLocal(box.min) - _edgeOffset, GetObject().ToLocal(box.max) + _edgeOffset});
            });
}

// Towards the middle, until no piece is in its way.
Vector2 LocationTrackerUI::KeepClear(Vector2 place)
{
    if (_pieces.empty())
        FindPieces();
    const auto isInItsWay = [&place](const Rect& piece) {
        return piece.Contains(place) && !piece.Contains({0, 0});
    };
    for (auto piece = std::ranges::find_if(_pieces, isInItsWay); piece != _pieces.end();
         piece = std::ranges::find_if(_pieces, isInItsWay))
    {
        const Vector2 nearSides = glm::min(piece->min / place, piece->max / place);
        place *= std::max(nearSides.x, nearSides.y) * 0.999f;
    }
    return place;
}

void LocationTrackerUI::LateUpdate()
{
    _pieces.clear();
    for (const auto& [location, marker] : _markers)
        if (marker)
            Point(*marker, FindNearest(location, _view->GetShown().GetCentre()));
}

// On the line from the middle of the screen to the place, as far as the edge.
void LocationTrackerUI::Point(LocationMarker& marker, const ITrackable* place)
{
    const Vector2 size = GetObject().Get<RectTransform>().GetSize(), half = size / 2.0f;
    const Rect& shown = _view->GetShown();
    if (!place)
        return marker.Hide();
    const Vector2 way = place->GetTrackedPosition() - shown.GetCentre();
    const Vector2 at = way / shown.GetSize() * size;
    if (std::abs(at.x) <= half.x + _outOfSightOffset && std::abs(at.y) <= half.y + _outOfSightOffset)
        return marker.Hide();
    const Vector2 reach = (half - _edgeOffset) / glm::max(glm::abs(at), Vector2(0.001f));
    marker.Show(KeepClear(at * std::min(reach.x, reach.y)), static_cast<int>(glm::length(way)), way);
}
