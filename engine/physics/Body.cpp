#include "engine/physics/Body.hpp"

#include "engine/base/Fields.hpp"
#include "engine/physics/Box2D.hpp"
#include "engine/physics/Physics.hpp"

void Body::Describe(Fields<Body>& fields)
{
    fields.Add<&Body::_kind>("kind");
    fields.Add<&Body::_mass>("mass", AtLeast(0.001));
    fields.Add<&Body::_turns>("turns");
}

Vector2 Body::GetVelocity() const
{
    return _carrier ? FromBox(_carrier->GetLinearVelocity()) : Vector2(0);
}

void Body::SetVelocity(Vector2 velocity)
{
    GetCarrier().SetLinearVelocity(ToBox(velocity));
}

void Body::SetSpin(float spin)
{
    GetCarrier().SetAngularVelocity(ToRadians(spin));
}

void Body::Stop()
{
    SetVelocity({0, 0});
    SetSpin(0);
}

void Body::SetKind(BodyKind kind)
{
    _kind = kind;
    UpdateCarrier();
}

void Body::SetMass(float mass)
{
    _mass = mass;
    UpdateCarrier();
}

void Body::OnEnable()
{
    GetCarrier().SetEnabled(true);
    TakePlace();
    Physics::Add(_physics->_bodies, this);
    ReshapeColliders(); // those that were there before it
}

void Body::OnDisable()
{
    _carrier->SetEnabled(false);
    Physics::Remove(_physics->_bodies, this);
}

void Body::OnDestroy()
{
    _hasLeft = true;
    if (!_carrier)
        return;
    ReshapeColliders();
    _carrier->GetWorld()->DestroyBody(_carrier);
    _carrier = nullptr;
}

// --- its part in Box2D's world

b2Body& Body::GetCarrier()
{
    if (!_carrier)
    {
        b2BodyDef definition;
        definition.type = b2_dynamicBody;
        definition.enabled = IsRunning();
        _carrier = _physics->GetWorld().CreateBody(&definition);
        TakePlace();
        UpdateCarrier();
    }
    return *_carrier;
}

Affine Body::GetScaling() const
{
    const Affine& place = GetObject().GetAffine();
    return Affine::From(place.at, GetObject().GetRotation(), {1, 1}).Inverse() * place;
}

void Body::UpdateCarrier()
{
    if (!_carrier)
        return;
    bool isSolid = false;
    b2MassData sum{};
    for (const b2Fixture* fixture = _carrier->GetFixtureList(); fixture; fixture = fixture->GetNext())
    {
        b2MassData mass;
        fixture->GetShape()->ComputeMass(&mass, 1);
        sum.mass += mass.mass;
        sum.I += mass.I;
        isSolid |= !fixture->IsSensor();
    }
    // Box2D does not tell kinematic bodies what they touch. Where nothing is solid, a dynamic one moves the same way.
    const b2BodyType kinematic = isSolid ? b2_kinematicBody : b2_dynamicBody;
    _carrier->SetType(_kind == BodyKind::Static      ? b2_staticBody
                      : _kind == BodyKind::Kinematic ? kinematic
                                                     : b2_dynamicBody);
    _carrier->SetFixedRotation(!_turns);
    const b2MassData mass{_mass, {0, 0}, sum.mass > 0 ? sum.I * _mass / sum.mass : 0};
    _carrier->SetMassData(&mass);
}

void Body::ReshapeColliders()
{
    for (Collider* collider : GetObject().FindAllInChildren<Collider>(Search::All))
        collider->Reshape();
}

void Body::FollowObject()
{
    const GameObject& object = GetObject();
    const bool isPlaced = _kind == BodyKind::Static
                              ? object.GetPosition() != _before || object.GetRotation() != _turnBefore
                              : object.GetLocalPosition() != _leftAt || object.GetLocalRotation() != _leftTurned;
    if (isPlaced)
        TakePlace();
    if (object.GetLocalScale() != _scale)
    {
        _scale = object.GetLocalScale();
        ReshapeColliders();
    }
}

void Body::TakePlace()
{
    const GameObject& object = GetObject();
    _leftAt = object.GetLocalPosition();
    _leftTurned = object.GetLocalRotation();
    _scale = object.GetLocalScale();
    _before = object.GetPosition();
    _turnBefore = object.GetRotation();
    if (!_carrier)
        return;
    _carrier->SetTransform(ToBox(_before), ToRadians(_turnBefore));
    _carrier->SetAwake(true);
}

void Body::Remember()
{
    _before = FromBox(_carrier->GetPosition());
    _turnBefore = ToDegrees(_carrier->GetAngle());
}

void Body::MoveObject(float share)
{
    if (_kind == BodyKind::Static)
        return;
    GameObject& object = GetObject();
    const Vector2 now = FromBox(_carrier->GetPosition());
    object.SetPosition(share < 1 ? Mix(_before, now, share) : now);
    _leftAt = object.GetLocalPosition();
    if (_turns)
    {
        object.SetRotation(Mix(_turnBefore, ToDegrees(_carrier->GetAngle()), share));
        _leftTurned = object.GetLocalRotation();
    }
}
