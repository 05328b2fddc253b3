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

protected:
    void Awake() override;

private:
    using Notice = void (ITrailhandTrigger::*)(TrailhandEntity&);

    GameObject* FindArea(const Contact& contact) const;
    void Tell(GameObject& area, Notice notice) const;
    void LeaveAll();

    Needed<TrailhandEntity> _trailhand;
    std::vector<Ref<GameObject>> _areas; // that he is in, once for each of their colliders
};
