#include "game/actors/EntityParts.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/Entity.hpp"

void EntityCollider::Describe(Fields<EntityCollider>& fields)
{
    fields.Add<&EntityCollider::_collider>("collider");
}

void EntityCollider::Start()
{
    if (_collider)
        _originalLayer = _collider->GetObject().GetLayer();
}

void EntityCollider::SetLayer(int layer)
{
    if (_collider)
        _collider->GetObject().SetLayer(layer);
}

void EntityCollider::ResetLayer()
{
    SetLayer(_originalLayer);
}

void EntityCollider::SetState(bool isOn)
{
    if (_collider)
        _collider->SetEnabled(isOn);
}

void EntityHitbox::Describe(Fields<EntityHitbox>& fields)
{
    fields.Add<&EntityHitbox::_collider>("collider");
}

// Detectors want to meet some kinds of actors only.
void EntityHitbox::Start()
{
    const Entity* const entity = GetObject().FindInParents<Entity>(Search::All);
    if (_collider && entity)
        _collider->SetKinds(static_cast<std::uint16_t>(entity->GetEntityType()));
}

void EntityHitbox::SetState(bool isOn)
{
    if (_collider)
        _collider->SetEnabled(isOn);
}

void EntityHitbox::SetActive(bool isActive)
{
    if (_collider)
        _collider->GetObject().SetActive(isActive);
}
