#include "game/hero/body/Sidestep.hpp"

#include "engine/physics/Physics.hpp"
#include "game/actors/PhysicsLayers.hpp"

namespace
{
constexpr float PatienceHeld = 0.08f;       // seconds without getting on
constexpr float Progress = 0.3f;            // of the wanted speed; who slides along a wall makes more
constexpr float Ahead = 0.3f;               // how far it looks
constexpr float Widest = 1.8f, Step = 0.3f; // to each side
constexpr float Worthwhile = 0.5f; // so far ahead it must have led by then: round a pond it does, along a bank not
constexpr float SameWay = 0.9f;    // cosine between two directions of the stick

const LayerMask Solid = MaskOf(PhysicsLayers::Obstacles, PhysicsLayers::Water, PhysicsLayers::LevelBounds);

// What he leans against does not count, nor does a corner between two bushes that he can slide out of.
bool IsFree(const Physics& physics, Vector2 place, float radius)
{
    return physics.IsCircleFree(place, radius * 0.85f, Solid);
}
} // namespace

float Sidestep::FindSide(const Physics& physics, Vector2 position, float radius, Vector2 direction)
{
    const Vector2 left = Rotated(direction, 90);
    for (float width = Step; width <= Widest; width += Step)
        for (const float side : {1.0f, -1.0f})
        {
            const Vector2 beside = position + left * side * width;
            if (IsFree(physics, position + (left * side - direction) * Step, radius) &&
                IsFree(physics, beside + direction * Ahead, radius) &&
                !physics.FindOnLine(position, beside, Solid)) // behind a thin wall it is free as well
                return side;
        }
    return 0;
}

Vector2 Sidestep::Adjust(const Physics& physics, Vector2 position, float radius, Vector2 wanted, float delta)
{
    const float speed = glm::length(wanted);
    const Vector2 direction = Normalised(wanted), moved = position - std::exchange(_before, position);
    const bool isHeldUp = speed > 0 && glm::dot(moved, direction) < Progress * speed * delta;
    _heldFor = isHeldUp ? _heldFor + delta : 0;
    if (glm::dot(direction, _hopeless) < SameWay || glm::dot(position - _start, direction) > 1)
        _hopeless = {};
    if (speed == 0 || (_side != 0 && IsFree(physics, position + direction * Ahead, radius)))
        _side = 0;
    else if (_side != 0 && glm::distance(position, _start) > Widest + Step)
    {
        if (glm::dot(position - _start, direction) < Worthwhile)
        {
            _side = 0;
            _hopeless = direction;
        }
        _start = position;
    }
    else if (_side == 0 && _heldFor >= PatienceHeld && _hopeless == Vector2(0))
    {
        _side = FindSide(physics, position, radius, direction);
        _start = position;
    }
    return _side == 0 ? wanted : Normalised(Rotated(direction, 75 * _side)) * speed;
}
