#include "game/actors/EntityMovement.hpp"

#include "engine/motion/Tweens.hpp"
#include "engine/physics/Body.hpp"

namespace
{
constexpr float StandsStill = 1e-10f; // squared velocity
}

void EntityMovement::Update()
{
    const Vector2 velocity = _velocity + _pull + _push;
    _body->SetVelocity(velocity);
    const bool isMoving = glm::dot(velocity, velocity) >= StandsStill;
    if (isMoving != std::exchange(_wasMoving, isMoving))
        (isMoving ? movementStarted : movementStopped).Notify();
}

void EntityMovement::AddKnockback(Vector2 force, float seconds)
{
    _knockback.Stop();
    _knockback =
        _tweens->Play(*this, [this, force](float part) { _push = force * (1 - part); }, seconds, Ease::OutQuad);
}

void EntityMovement::ResetVelocities()
{
    _knockback.Stop();
    _velocity = _pull = _push = Vector2(0);
}
