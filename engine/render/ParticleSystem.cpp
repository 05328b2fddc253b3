#include "engine/render/ParticleSystem.hpp"

#include "engine/base/Fields.hpp"
#include "engine/render/DrawList.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldGraphic.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/GameObject.hpp"

void ParticleSystem::Describe(Fields<ParticleSystem>& fields)
{
    fields.Add<&ParticleSystem::effect>("effect");
    fields.Add<&ParticleSystem::playsWhenEnabled>("playsWhenEnabled");
    fields.Add<&ParticleSystem::isRealTime>("realTime");
}

void ParticleSystem::OnEnable()
{
    WorldGraphic::OnEnable();
    if (playsWhenEnabled)
        Play();
}

void ParticleSystem::OnDisable()
{
    WorldGraphic::OnDisable();
    Halt();
}

void ParticleSystem::Update()
{
    if (IsPlaying())
        Step(GetObject().GetAffine());
}

Rect ParticleSystem::GetBounds() const
{
    const Rect bounds = GetCloudBounds();
    return effect.isLeftBehind ? bounds : GetObject().GetAffine().Around(bounds);
}

void ParticleSystem::Draw(DrawList& list, float pixelsPerUnit)
{
    const Affine& object = GetObject().GetAffine();
    WriteCloud(list.AddQuads(CountParticles()), effect.isLeftBehind ? Affine() : object,
               pixelsPerUnit * glm::length(object.y));
}
