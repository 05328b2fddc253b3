// Tells the areas that the hero walks into and out of. It stands beside his body.
#pragma once

#include "engine/physics/ContactListener.hpp"
#include "engine/scene/GameObject.hpp"

class ITrailhandTrigger;
class TrailhandEntity;

class TrailhandTriggerChecker : public Component, public ContactListener
{
public:
    void OnContactEnter(const Contact& contact) override;
    void OnContactExit(const Contact& contact) override;

private:
    void Tell(const Contact& contact, void (ITrailhandTrigger::*notice)(TrailhandEntity&)) const;

    Needed<TrailhandEntity> _trailhand;
};
