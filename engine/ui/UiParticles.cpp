#include "engine/ui/UiParticles.hpp"

#include "engine/base/Fields.hpp"
#include "engine/render/Sprite.hpp"
#include "engine/ui/Graphic.hpp"
#include "engine/ui/UiPart.hpp"

UiParticles::UiParticles()
{
    isRealTime = true; // most screens are open while the game stands still
    SetTouchTarget(false);
}

void UiParticles::Describe(Fields<UiParticles>& fields)
{
    fields.Add<&UiParticles::effect>("effect");
    fields.Add<&UiParticles::playsWhenEnabled>("playsWhenEnabled");
    fields.Add<&UiParticles::isRealTime>("realTime");
}

void UiParticles::OnEnable()
{
    Graphic::OnEnable();
    if (playsWhenEnabled)
        Play();
}

void UiParticles::OnDisable()
{
    Graphic::OnDisable();
    Halt();
}

void UiParticles::Update()
{
    if (!IsPlaying())
        return;
    MarkVerticesDirty();
    Step(Affine());
}

void UiParticles::FillMesh(UiMesh& mesh)
{
    mesh.vertices.resize(CountParticles() * 4);
    const Affine place = Affine::From(GetRectTransform().GetRect().GetCentre(), 0, Vector2(Sprite::SvgUnits));
    WriteCloud(mesh.vertices, place, mesh.fineness * Sprite::SvgUnits);
}
