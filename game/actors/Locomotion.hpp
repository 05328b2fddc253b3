// Walks an actor along a path to a place, and finds free places around it.
#pragma once

#include "engine/base/Clocks.hpp"
#include "engine/base/Random.hpp"
#include "engine/physics/Physics.hpp"
#include "game/actors/EntityMovement.hpp"
#include "game/actors/EntityParts.hpp"
#include "game/actors/PathWalk.hpp"

class Locomotion : public Component
{
public:
    // `targetReached` is called once, near the end of the way. Until the new way is known, the old one is followed.
    void MoveToPosition(Vector2 target, std::function<void()> targetReached);
    void SetSpeed(float speed) { _speed = speed; } // world units a second
    // It goes, or will as soon as the way is known.
    bool IsOnItsWay() const { return _walk.IsGoing() || _paths->IsWaiting(_question); }
    // Stands still; nobody is called.
    void StopMoving();
    void Disable();

    std::optional<Vector2> TryFindValidPointInsideArea(Vector2 center, float radius) const;

protected:
    void Update() override;
    void OnDisable() override;

private:
    void FindWay();

    Needed<const Clocks> _clocks;
    Needed<EntityCollider> _collider;
    Needed<EntityMovement> _movement;
    Needed<PathFinder> _paths;
    Needed<Physics> _physics;
    Needed<IRandom> _random;

    float _speed = 1;
    Vector2 _target{0};
    PathWalk _walk;
    PathTicket _question = 0;
    std::function<void()> _targetReached;
};
