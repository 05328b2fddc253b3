// Keeps its object readable below one that is mirrored to face the other way: a name over a rider.
#pragma once

#include "engine/scene/Component.hpp"

class IgnoreScale : public Component
{
public:
    static void Describe(Fields<IgnoreScale>& fields);

protected:
    void Awake() override;
    void Update() override;

private:
    Ref<GameObject> _target; // the one that is mirrored
    Vector2 _originalScale{1};
};
