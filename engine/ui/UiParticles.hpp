// An effect of particles on a screen, from the middle of its rectangle. The same effect as in the world: one unit of it
// is 128 of the screen.
#pragma once

#include "engine/render/ParticleCloud.hpp"
#include "engine/ui/Graphic.hpp"

class UiParticles : public Graphic, public ParticleCloud
{
public:
    UiParticles();
    void Construct() override { SetUp(*_sprites, *_clocks); }
    static void Describe(Fields<UiParticles>& fields);

protected:
    void OnEnable() override;
    void OnDisable() override;
    void Update() override;
    void FillMesh(UiMesh& mesh) override;

private:
    Needed<Sprites> _sprites;
    Needed<Clocks> _clocks;
};
