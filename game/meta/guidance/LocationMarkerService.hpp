// What the player is led to now: the compass at the hero points to one of these, and arrows bounce over them.
//
//     _marker->target = &turkey;                              // may change as long as it is shown
//     _shown = markers.AddTargetLocationMarker(_marker);      // until it is let go
#pragma once

#include "engine/base/BindableProperty.hpp"
#include "engine/scene/Ref.hpp"
#include "game/contracts/Guidance.hpp"

#include <memory>
#include <vector>

struct TargetLocationMarkerData
{
    bool showPosition = false;  // an arrow over it
    bool showDirection = false; // the compass points to it
    bool comesFirst = false;    // the others are of no use before: their arrows wait, and the compass leads here
    ArrowHintSettings arrowHintSettings{};
    Ref<GameObject> target{};

    static void Describe(Fields<TargetLocationMarkerData>& fields);
};
using TargetLocationMarkerPtr = std::shared_ptr<const TargetLocationMarkerData>;

class LocationMarkerService : public Owner
{
public:
    Hold AddTargetLocationMarker(const TargetLocationMarkerPtr& marker);
    // Null if there is none.
    const IBindableProperty<TargetLocationMarkerPtr>& GetCurrentDirectionMarker() const { return _direction; }

private:
    struct Shown
    {
        TargetLocationMarkerPtr marker;
        Hold arrow;
    };
    void Remove(const TargetLocationMarkerPtr& marker);
    TargetLocationMarkerPtr FindFirst() const;
    void ShowArrows();

    Needed<IArrowHintService> _arrows;
    std::vector<Shown> _shown;
    BindableProperty<TargetLocationMarkerPtr> _direction;
};
