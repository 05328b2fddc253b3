// Tells the areas around him whether the hero stands or moves.
#pragma once

#include "engine/physics/ContactListener.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/hero/ITrailhandTrigger.hpp"

class TrailhandTriggerStopChecker : public Component, public ContactListener
{
public:
    void OnContactEnter(const Contact& contact) override;
    void OnContactExit(const Contact& contact) override;

protected:
    void Awake() override;

private:
    void OnMovementStarted() { Tell(&ITrailhandTriggerStop::OnTrailhandMove); }
    void OnMovementStopped() { Tell(&ITrailhandTriggerStop::OnTrailhandStop); }
    ITrailhandTriggerStop* FindArea(const Contact& contact) const;
    void Tell(void (ITrailhandTriggerStop::*notice)(TrailhandEntity&)) const;

    Needed<TrailhandEntity> _trailhand;
    std::vector<Ref<ITrailhandTriggerStop>> _areas; // as he came into them
};
