#include "game/actors/AutoLootable.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"

void AutoLootable::Describe(Fields<AutoLootable>& fields)
{
    fields.Add<&AutoLootable::_type>("type");
    fields.Add<&AutoLootable::_collider>("collider").Optional();
}

void AutoLootable::SetLootable(bool isLootable)
{
    _isLootable = isLootable;
    if (_collider)
        _collider->SetEnabled(isLootable);
}
