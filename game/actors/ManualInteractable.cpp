#include "game/actors/ManualInteractable.hpp"

#include "engine/scene/ComponentTypes.hpp"

void ManualInteractable::Enter(ComponentTypes& types)
{
    types.Add<ManualInteractable>("ManualInteractable");
}

void ManualInteractable::Describe(Fields<ManualInteractable>& fields)
{
    fields.Add<&ManualInteractable::_id>("id");
    fields.Add<&ManualInteractable::_displayAt>("displayAt");
}
