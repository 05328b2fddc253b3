// Arrows at the edge of the screen: to the nearest fire and the nearest yard that are out of sight, and how far away
// they are. Where a piece of the display stands, they keep before it.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/Templates.hpp"
#include "game/contracts/Guidance.hpp"

class UiImage;
class UiText;
class WorldView;

// One of them (`edge-marker`).
class LocationMarker : public Component
{
public:
    static void Describe(Fields<LocationMarker>& fields);

    void Setup(TrackableLocation location);
    void Show(Vector2 position, int distance, Vector2 direction);
    void Hide();

private:
    void Fade(bool isVisible);

    Needed<Tweens> _tweens;
    Ref<GameObject> _arrow; // turns around the middle
    Ref<UiImage> _icon;
    Ref<UiText> _distance;
    Tween _fading;
    bool _isVisible = false;
    int _shownDistance = -1;
};

class LocationTrackerUI : public Component
{
public:
    static void Describe(Fields<LocationTrackerUI>& fields);

protected:
    void Start() override;
    void LateUpdate() override;

private:
    void Point(LocationMarker& marker, const ITrackable* place);
    void FindPieces();
    Vector2 KeepClear(Vector2 place);
    const ITrackable* FindNearest(TrackableLocation location, Vector2 from) const;

    Needed<const ILocationTrackingService> _places;
    Needed<const WorldView> _view;
    Needed<Templates> _templates;
    TemplateName _marker{"edge-marker"};
    float _outOfSightOffset = 50; // beyond the edge, before a place counts as out of sight
    Vector2 _edgeOffset{46, 56};
    std::vector<std::pair<TrackableLocation, Ref<LocationMarker>>> _markers;
    // Of the display, in this frame, once a marker is in need: seen from the middle of the screen, with room for it.
    std::vector<Rect> _pieces;
};
