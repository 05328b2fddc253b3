// Areas of a level that react to the hero. A component of this kind stands on a trigger collider of the layer TRIGGERS,
// or above it; several on one object all hear of him.
#pragma once

class TrailhandEntity;

class ITrailhandTrigger
{
public:
    virtual ~ITrailhandTrigger() = default;
    virtual void OnTrailhandEnter(TrailhandEntity&) {}
    // Also when he dies inside.
    virtual void OnTrailhandExit(TrailhandEntity&) {}
};
