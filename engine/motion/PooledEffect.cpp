#include "engine/motion/PooledEffect.hpp"

#include "engine/motion/ObjectPools.hpp"
#include "engine/render/ParticleSystem.hpp"

void PooledEffect::Awake()
{
    GetObject().Get<ParticleSystem>().stopped.AddListener<&PooledEffect::Return>(this);
}

void PooledEffect::StopEmitting(float secondsLeft)
{
    GetObject().Get<ParticleSystem>().StopEmitting();
    _pools->ReturnIn(GetObject(), Clock::Real, secondsLeft);
}

void PooledEffect::Return()
{
    _pools->Return(GetObject());
}
