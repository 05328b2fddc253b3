// An effect of particles at its object's place in the world.
//
//     "ParticleSystem": { "effect": { "sprites": ["fx-dust"], "bursts": [{ "count": 8 }], "speed": [0.5, 2],
//                                     "life": [0.4, 0.7], "size": [0.3, 0.6], "opacityOverLife": [[0, 1], [1, 0]] } }
#pragma once

#include "engine/render/ParticleCloud.hpp"
#include "engine/render/WorldGraphic.hpp"

class ParticleSystem : public WorldGraphic, public ParticleCloud
{
public:
    ParticleSystem() { layer = DrawLayer::Air; }
    void Construct() override { SetUp(*_sprites, *_clocks); }
    static void Describe(Fields<ParticleSystem>& fields);

    Rect GetBounds() const override;
    void Draw(DrawList& list, float pixelsPerUnit) override;

protected:
    void OnEnable() override;
    void OnDisable() override;
    void Update() override;

private:
    Needed<Sprites> _sprites;
    Needed<Clocks> _clocks;
};
