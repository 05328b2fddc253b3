// An effect of particles at its object's place in the world.
#pragma once

#include "engine/render/ParticleCloud.hpp"
#include "engine/render/WorldGraphic.hpp"

class ParticleSystem : public WorldGraphic, public ParticleCloud
{
public:
    ParticleSystem() { layer = DrawLayer::Air; }
    void Construct(Sprites& sprites, Clocks& clocks) { SetUp(sprites, clocks); }
    static void Describe(Fields<ParticleSystem>& fields);

    Rect GetBounds() const override;
    void Draw(DrawList& list, float pixelsPerUnit) override;

protected:
    void OnEnable() override;
    void OnDisable() override;
    void Update() override;
};
