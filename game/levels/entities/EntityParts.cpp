#include "game/levels/entities/EntityParts.hpp"

#include "engine/scene/Prototype.hpp"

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
