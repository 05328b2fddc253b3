// Lets the ParticleSystem on its object raise dust while it moves over bare earth.
#pragma once

#include "engine/scene/Component.hpp"

class Clocks;
class ParticleSystem;

class GroundDust : public Component
{
public:
    float least = 2; // units a second from which on it dusts

    static void Describe(Fields<GroundDust>& fields);

protected:
    void Awake() override;
    void OnEnable() override;
    void Update() override;

private:
    Needed<const Clocks> _clocks;
    ParticleSystem* _dust = nullptr;
    Vector2 _lastPlace{0};
    float _untilLook = 0;
};
