// What makes an object move: by the velocity it is given, around what is in its way. The colliders on its object and
// below it move along.
//
//     body->SetVelocity(direction * speed);      // each frame, or once: it stays until something stops the body
//
// Steps last 1/60 s whatever the frame rate; the object is drawn where it is in between. An object that is placed by
// hand (SetPosition and the like) is simply there from then on, its velocity unchanged.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/scene/GameObject.hpp"

class b2Body;
class Physics;

// Dynamic ones are stopped and pushed by others, kinematic ones push but are never stopped, static ones are only moved
// by hand.
DEFINE_ENUM(BodyKind, Dynamic, Kinematic, Static);

class Body : public Component
{
public:
    static void Describe(Fields<Body>& fields);

    // World units a second.
    Vector2 GetVelocity() const;
    void SetVelocity(Vector2 velocity);
    // Degrees a second, counter-clockwise. Only for a body that turns.
    void SetSpin(float spin);
    // Velocity and spin to zero.
    void Stop();

    BodyKind GetKind() const { return _kind; }
    void SetKind(BodyKind kind);
    // How hard it is to push and to pull, compared with others.
    void SetMass(float mass);

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnParentChanged() override { TakePlace(); }

private:
    friend class Collider;
    friend class DistanceJoint;
    friend class Physics;

    b2Body& GetCarrier();
    // How its object stretches what is on it, apart from its place and turn.
    Affine GetScaling() const;
    void UpdateCarrier(); // after its colliders or settings changed
    void ReshapeColliders();

    // Before the steps: takes over what was done to the object by hand.
    void FollowObject();
    void TakePlace();
    // Before the last one, and after it: the object is shown `share` of the way between.
    void Remember();
    void MoveObject(float share);

    Needed<Physics> _physics;
    b2Body* _carrier = nullptr;
    std::size_t _listed = 0; // its place among the bodies
    Vector2 _leftAt{0};      // where the object was left; if it is elsewhere now, someone placed it
    Vector2 _scale{1};
    float _leftTurned = 0;
    float _turnBefore = 0;
    Vector2 _before{0};

    BodyKind _kind = BodyKind::Dynamic;
    float _mass = 1;
    bool _turns = false;
    bool _hasLeft = false;
};
