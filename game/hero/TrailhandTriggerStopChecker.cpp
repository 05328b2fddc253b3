#include "game/hero/TrailhandTriggerStopChecker.hpp"

#include "engine/physics/Collider.hpp"
#include "game/hero/TrailhandEntity.hpp"

namespace
{
// As a component, so that it can be referred to.
Component* FindArea(const Contact& contact)
{
    for (const GameObject* object = &contact.other.GetObject(); object; object = object->GetParent())
        for (Component* component : object->GetComponents())
            if (component->GetClass().As<ITrailhandTriggerStop>(*component))
                return component;
    return nullptr;
}
} // namespace

void TrailhandTriggerStopChecker::Awake()
{
    _trailhand->GetMovement().movementStarted.AddListener<&TrailhandTriggerStopChecker::OnMovementStarted>(this);
    _trailhand->GetMovement().movementStopped.AddListener<&TrailhandTriggerStopChecker::OnMovementStopped>(this);
}

void TrailhandTriggerStopChecker::OnContactEnter(const Contact& contact)
{
    if (&contact.own.GetObject() != &GetObject())
        return;
    Component* const area = FindArea(contact);
    if (!area || std::find(_areas.begin(), _areas.end(), area) != _areas.end())
        return;
    _areas.emplace_back(area);
    if (_trailhand->GetVelocity() == Vector2(0))
        area->GetClass().As<ITrailhandTriggerStop>(*area)->OnTrailhandStop(*_trailhand);
}

void TrailhandTriggerStopChecker::OnContactExit(const Contact& contact)
{
    if (&contact.own.GetObject() != &GetObject())
        return;
    const Component* const area = FindArea(contact);
    std::erase_if(_areas, [&](const Ref<Component>& each) { return !each || each.Get() == area; });
}

void TrailhandTriggerStopChecker::Tell(void (ITrailhandTriggerStop::*notice)(TrailhandEntity&)) const
{
    const auto areas = _areas;
    for (const Ref<Component>& area : areas)
        if (area)
            (area->GetClass().As<ITrailhandTriggerStop>(*area)->*notice)(*_trailhand);
}
