// Moves an actor: where it wants to go, what pulls it and what pushes it. Whoever steers it sets the wanted velocity
// each frame.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/physics/Body.hpp"

class EntityMovement : public Component
{
public:
    Vector2 GetVelocity() const { return _velocity; } // wanted, world units a second
    void SetVelocity(Vector2 velocity) { _velocity = velocity; }

    // Of whoever leads it on a rope, until another is set.
    void SetPull(Vector2 pull) { _pull = pull; }
    // What its feet have to do.
    Vector2 GetGait() const { return _velocity + _pull; }

    // A push that fades over that time. A new one takes the place of the last.
    void AddKnockback(Vector2 force, float seconds);
    // Stands still, whatever pushed it.
    void ResetVelocities();

    Signal<> movementStarted;
    Signal<> movementStopped;

protected:
    void Update() override;

private:
    Needed<Body> _body;
    Needed<Tweens> _tweens;
    Vector2 _velocity{0};
    Vector2 _pull{0};
    Vector2 _push{0};
    Tween _knockback;
    bool _wasMoving = false;
};
