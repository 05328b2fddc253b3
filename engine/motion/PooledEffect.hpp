// Gives an effect of particles back to its pool when the last of them has gone, or sooner if asked.
#pragma once

#include "engine/scene/Component.hpp"

class ObjectPools;

class PooledEffect : public Component
{
public:
    // What is in the air plays out; after so many real seconds the effect is given back whatever is left of it.
    void StopEmitting(float secondsLeft);

protected:
    void Awake() override;

private:
    void Return();

    Needed<ObjectPools> _pools;
};
