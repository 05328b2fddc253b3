#include "game/hero/TrailhandTriggerChecker.hpp"

#include "engine/physics/Collider.hpp"
#include "game/hero/ITrailhandTrigger.hpp"
#include "game/hero/TrailhandEntity.hpp"

void TrailhandTriggerChecker::OnContactEnter(const Contact& contact)
{
    Tell(contact, &ITrailhandTrigger::OnTrailhandEnter);
}

void TrailhandTriggerChecker::OnContactExit(const Contact& contact)
{
    Tell(contact, &ITrailhandTrigger::OnTrailhandExit);
}

// What the hero's other colliders touch, his hitbox and the reach of his lasso, is of no concern here.
void TrailhandTriggerChecker::Tell(const Contact& contact, void (ITrailhandTrigger::*notice)(TrailhandEntity&)) const
{
    if (&contact.own.GetObject() != &GetObject() || !contact.other.IsTrigger())
        return;
    for (const GameObject* object = &contact.other.GetObject(); object; object = object->GetParent())
        if (const auto triggers = object->FindAll<ITrailhandTrigger>(); !triggers.empty())
        {
            for (ITrailhandTrigger* trigger : triggers)
                (trigger->*notice)(*_trailhand);
            return;
        }
}
