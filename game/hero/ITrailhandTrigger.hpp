// What in a level reacts to the hero. Each stands on a trigger collider, or above it.
#pragma once

#include "engine/base/Geometry.hpp"

class TrailhandEntity;

// An area on the layer TRIGGERS that he walks into and out of. Several on one object all hear of him.
class ITrailhandTrigger
{
public:
    virtual ~ITrailhandTrigger() = default;
    virtual void OnTrailhandEnter(TrailhandEntity&) {}
    // Also when he dies inside.
    virtual void OnTrailhandExit(TrailhandEntity&) {}
};

// An area on the same layer in which it matters whether he stands: trees are cut that way.
class ITrailhandTriggerStop
{
public:
    virtual ~ITrailhandTriggerStop() = default;
    virtual void OnTrailhandStop(TrailhandEntity& trailhand) = 0;
    virtual void OnTrailhandMove(TrailhandEntity& trailhand) = 0;
};

// A place on the layer TRAILHAND_INTERACTION_TRIGGERS that is used by staying there for a moment: a chest.
class IAutomaticInteractable
{
public:
    virtual ~IAutomaticInteractable() = default;
    virtual bool CanInteract() const = 0;
    // Its key, if it needs one. Whoever tries without it is told what is missing.
    virtual bool HasWhatItTakes() const { return true; }
    // Where the time is shown.
    virtual Vector2 GetInteractionDisplayPosition() const = 0;
    virtual void Interact(TrailhandEntity& trailhand) = 0;
};
