// Showing the player where things are: an arrow that bounces over one in the world, and the places that his map knows.
//
//     _arrow = arrows.ShowArrow(GetObject(), {.manualInteractableId = ManualInteractableId::BountySignboard});
//
// The arrow stays until the hold is let go; then it fades.
#pragma once

#include "engine/base/Geometry.hpp"
#include "engine/base/Hold.hpp"
#include "engine/scene/Templates.hpp"
#include "game/contracts/Interaction.hpp"

struct ArrowHintSettings
{
    TemplateName look{"world-arrow"}; // what bounces there
    // What it stands over. While the hero can use that, the arrow steps aside.
    ManualInteractableId manualInteractableId = ManualInteractableId::None;
    bool shouldHideDuringInteraction = true;
    bool shouldStayHiddenAfterInteraction = false; // once used, it does not come back

    static void Describe(Fields<ArrowHintSettings>& fields);
};

class IArrowHintService
{
public:
    virtual ~IArrowHintService() = default;
    // Where the target is now; it does not follow.
    virtual Hold ShowArrow(GameObject& target, const ArrowHintSettings& settings = {}) = 0;
};

// clang-format off
#define TRACKABLE_LOCATIONS(X) X(Campfire, 159432) X(CattleDeliver, 304297)
DEFINE_IDS(TrackableLocation, TRACKABLE_LOCATIONS);
// clang-format on

// A place that the edge of the screen points to while it is out of sight.
class ITrackable
{
public:
    virtual ~ITrackable() = default;
    virtual TrackableLocation GetTrackableLocation() const = 0;
    virtual Vector2 GetTrackedPosition() const = 0;
    virtual bool IsDiscovered() const { return true; }
};

class ILocationTrackingService
{
public:
    virtual ~ILocationTrackingService() = default;
    // Those of one kind, as they came.
    virtual const std::vector<const ITrackable*>& GetTrackables(TrackableLocation kind) const = 0;
    virtual void RegisterTrackable(const ITrackable& trackable) = 0;
    virtual void UnregisterTrackable(const ITrackable& trackable) = 0;
};
