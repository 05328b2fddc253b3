#include "game/hero/TrailhandTriggerStopChecker.hpp"

#include "engine/physics/Collider.hpp"
#include "game/hero/TrailhandEntity.hpp"

void TrailhandTriggerStopChecker::Awake()
{
    _trailhand->GetMovement().movementStarted.AddListener<&TrailhandTriggerStopChecker::OnMovementStarted>(this);
    _trailhand->GetMovement().movementStopped.AddListener<&TrailhandTriggerStopChecker::OnMovementStopped>(this);
}

// What his hitbox and the reach of his lasso touch is of no concern here, nor the tree itself that he bumps into.
ITrailhandTriggerStop* TrailhandTriggerStopChecker::FindArea(const Contact& contact) const
{
    return &contact.own.GetObject() == &GetObject() && contact.other.IsTrigger()
               ? contact.other.GetObject().FindInParents<ITrailhandTriggerStop>(Search::All)
               : nullptr;
}

void TrailhandTriggerStopChecker::OnContactEnter(const Contact& contact)
{
    ITrailhandTriggerStop* const area = FindArea(contact);
    if (!area || std::find(_areas.begin(), _areas.end(), area) != _areas.end())
        return;
    _areas.emplace_back(area);
    if (_trailhand->GetVelocity() == Vector2(0))
        area->OnTrailhandStop(*_trailhand);
}

void TrailhandTriggerStopChecker::OnContactExit(const Contact& contact)
{
    if (const ITrailhandTriggerStop* const area = FindArea(contact))
        std::erase_if(_areas, [&](const Ref<ITrailhandTriggerStop>& each) { return !each || each == area; });
}

void TrailhandTriggerStopChecker::Tell(void (ITrailhandTriggerStop::*notice)(TrailhandEntity&)) const
{
    const auto areas = _areas;
    for (const Ref<ITrailhandTriggerStop>& area : areas)
        if (area)
            (area.Get()->*notice)(*_trailhand);
}
