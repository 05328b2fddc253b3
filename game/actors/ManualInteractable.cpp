#include "game/actors/ManualInteractable.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"

void ManualInteractable::Describe(Fields<ManualInteractable>& fields)
{
    fields.Add<&ManualInteractable::_id>("id");
    fields.Add<&ManualInteractable::_displayAt>("displayAt");
    fields.Add<&ManualInteractable::_thing>("thing").Optional();
}

bool ManualInteractable::IsHit(const WorldTappedEvent& tap) const
{
    constexpr float Side = 1.2f;
    const Vector2 foot = GetObject().GetPosition(), top = GetInteractionDisplayPosition();
    return _thing ? tap.IsOn(*_thing)
                  : Rect{glm::min(foot, top), glm::max(foot, top)}.Grown(Side).Contains(tap.position);
}
