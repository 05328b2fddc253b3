#include "engine/physics/DistanceJoint.hpp"

#include "engine/base/Fields.hpp"
#include "engine/physics/Body.hpp"
#include "engine/physics/Box2D.hpp"
#include "engine/physics/Physics.hpp"

void DistanceJoint::Describe(Fields<DistanceJoint>& fields)
{
    fields.Add<&DistanceJoint::_isRod>("isRod");
}

void DistanceJoint::Connect(Body& other, float length)
{
    Disconnect();
    Body* const own = GetObject().FindInParents<Body>(Search::All);
    if (!own || own == &other)
        throw std::logic_error("\"" + GetObject().GetPath() + "\" has nothing to tie " + other.GetObject().GetPath() +
                               " to. It needs a Body of its own, or one above it.");
    b2DistanceJointDef definition;
    definition.userData.pointer = reinterpret_cast<std::uintptr_t>(this);
    definition.bodyA = &own->GetCarrier();
    definition.bodyB = &other.GetCarrier();
    definition.collideConnected = true;
    _joint = _physics->GetWorld().CreateJoint(&definition);
    SetLength(length);
}

void DistanceJoint::Disconnect()
{
    if (_joint)
        _physics->GetWorld().DestroyJoint(std::exchange(_joint, nullptr));
}

void DistanceJoint::SetLength(float length)
{
    _length = length;
    if (!_joint)
        return;
    auto& joint = static_cast<b2DistanceJoint&>(*_joint);
    joint.SetMinLength(0);
    joint.SetMaxLength(length);
    joint.SetMinLength(_isRod ? length : 0);
    joint.SetLength(length);
    joint.GetBodyA()->SetAwake(true);
    joint.GetBodyB()->SetAwake(true);
}
