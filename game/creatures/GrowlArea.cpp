#include "game/creatures/GrowlArea.hpp"

#include "engine/motion/ObjectPools.hpp"
#include "engine/render/ParticleSystem.hpp"

void GrowlArea::Awake()
{
    _particles = &GetObject().Get<ParticleSystem>();
    _size = _particles->effect.size;
}

void GrowlArea::Setup(float radius)
{
    _particles->effect.size = _size * radius;
    _particles->Play();
}

void GrowlArea::Stop()
{
    _particles->ClearParticles();
    _pools->Return(GetObject());
}
