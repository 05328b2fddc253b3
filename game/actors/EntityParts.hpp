// The round body of an actor, with which it pushes and is stopped; and the part of it that can be hit.
#pragma once

#include "engine/physics/ColliderShapes.hpp"

class EntityCollider : public Component
{
public:
    static void Describe(Fields<EntityCollider>& fields);

    float GetRadius() const { return _collider ? _collider->GetRadius() : 0; }
    // A charging or roped animal pushes others than one that grazes.
    int GetLayer() const { return _collider ? _collider->GetObject().GetLayer() : 0; }
    void SetLayer(int layer);
    void ResetLayer();
    void SetState(bool isOn);

protected:
    void Start() override;

private:
    Ref<CircleCollider> _collider;
    int _originalLayer = 0;
};

// Stands on the layer HITBOXES. Detectors, blows and shots find actors by it.
class EntityHitbox : public Component
{
public:
    static void Describe(Fields<EntityHitbox>& fields);

    bool IsActive() const { return _collider && _collider->GetObject().IsActive(); }
    void SetState(bool isOn);
    void SetActive(bool isActive);

protected:
    void Start() override;

private:
    Ref<Collider> _collider;
};
