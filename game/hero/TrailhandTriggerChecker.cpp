#include "game/hero/TrailhandTriggerChecker.hpp"

#include "engine/physics/Collider.hpp"
#include "game/hero/ITrailhandTrigger.hpp"
#include "game/hero/TrailhandEntity.hpp"

void TrailhandTriggerChecker::Awake()
{
    _trailhand->disabled.Listen(*this, [this](Entity&) { LeaveAll(); });
}

// What the hero's other colliders touch, his hitbox and the reach of his lasso, is of no concern here.
GameObject* TrailhandTriggerChecker::FindArea(const Contact& contact) const
{
    if (&contact.own.GetObject() != &GetObject() || !contact.other.IsTrigger())
        return nullptr;
    GameObject* object = &contact.other.GetObject();
    while (object && !object->Find<ITrailhandTrigger>())
        object = object->GetParent();
    return object;
}

void TrailhandTriggerChecker::OnContactEnter(const Contact& contact)
{
    GameObject* const area = FindArea(contact);
    if (!area)
        return;
    _areas.emplace_back(area);
    Tell(*area, &ITrailhandTrigger::OnTrailhandEnter);
}

void TrailhandTriggerChecker::OnContactExit(const Contact& contact)
{
    GameObject* const area = FindArea(contact);
    const auto left = std::ranges::find(_areas, area, &Ref<GameObject>::Get);
    if (!area || left == _areas.end())
        return;
    _areas.erase(left);
    Tell(*area, &ITrailhandTrigger::OnTrailhandExit);
}

// The level stays when he is taken elsewhere, and nobody else tells it that he has gone.
void TrailhandTriggerChecker::LeaveAll()
{
    for (const Ref<GameObject>& area : std::exchange(_areas, {}))
        if (area)
            Tell(*area, &ITrailhandTrigger::OnTrailhandExit);
}

void TrailhandTriggerChecker::Tell(GameObject& area, Notice notice) const
{
    for (ITrailhandTrigger* const trigger : area.FindAll<ITrailhandTrigger>())
        (trigger->*notice)(*_trailhand);
}
