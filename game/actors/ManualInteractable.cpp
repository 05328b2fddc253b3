#include "game/actors/ManualInteractable.hpp"

#include "engine/base/Fields.hpp"

void ManualInteractable::Describe(Fields<ManualInteractable>& fields)
{
    fields.Add<&ManualInteractable::_id>("id");
    fields.Add<&ManualInteractable::_displayAt>("displayAt");
}
