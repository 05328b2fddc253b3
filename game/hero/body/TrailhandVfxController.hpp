// The dust of one of the hero's bodies while he sprints: a puff where he stands, a cloud behind him as soon as he
// moves. What he raises otherwise is up to the ground (GroundDust).
#pragma once

#include "engine/scene/GameObject.hpp"

class EntityMovement;
class ParticleSystem;
class StaminaController;

class TrailhandVfxController : public Component
{
public:
    static void Describe(Fields<TrailhandVfxController>& fields);

protected:
    void Update() override;
    void OnDisable() override;

private:
    void Play(ParticleSystem* effect);

    Needed<const EntityMovement> _movement;
    Needed<const StaminaController> _stamina;
    Ref<ParticleSystem> _sprintStart, _sprintRun;
    Ref<ParticleSystem> _current;
};
