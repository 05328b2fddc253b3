// Sweat flies off the head of whoever runs, the horse's or his own, while he has little breath left.
#pragma once

#include "engine/scene/GameObject.hpp"

class Figure;
class ParticleSystem;
class StaminaController;

class LowStaminaVfx : public Component
{
public:
    static void Describe(Fields<LowStaminaVfx>& fields);

    void SetState(bool isLow);

protected:
    void OnEnable() override;
    void LateUpdate() override;
    void OnDisable() override;

private:
    Needed<const StaminaController> _stamina;
    Ref<ParticleSystem> _particles;
    Ref<Figure> _figure;
    Vector2 _offset{0}; // from the middle of the head
};
