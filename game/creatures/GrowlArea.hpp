// How far a growl is heard: rings over the ground, as long as it lasts.
#pragma once

#include "engine/scene/GameObject.hpp"

class ObjectPools;
class ParticleSystem;

class GrowlArea : public Component
{
public:
    void Setup(float radius);
    // It is gone at once.
    void Stop();

protected:
    void Awake() override;

private:
    Needed<ObjectPools> _pools;
    Ref<ParticleSystem> _particles;
    Vector2 _size{0}; // for a radius of 1
};
