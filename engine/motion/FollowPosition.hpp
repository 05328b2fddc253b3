// Keeps its object where another one is, without taking part in its turns and its size: a shadow, a bar over a head.
#pragma once

#include "engine/scene/Component.hpp"

class FollowPosition : public Component
{
public:
    static void Describe(Fields<FollowPosition>& fields);

    // Null lets it stay where it is.
    GameObject* GetTarget() const { return _target.Get(); }
    void SetTarget(GameObject* target) { _target = target; }

protected:
    void LateUpdate() override;

private:
    Ref<GameObject> _target;
};
