// Ties the Body on its object, or the nearest above, to another: a rope that may hang loose but never gets longer, or a
// rod. It ends with either body, and when it is switched off.
#pragma once

#include "engine/scene/GameObject.hpp"

class b2Joint;
class Body;
class Physics;

class DistanceJoint : public Component
{
public:
    static void Describe(Fields<DistanceJoint>& fields);

    // From the middle of one to the middle of the other, in world units.
    void Connect(Body& other, float length);
    void Disconnect();
    bool IsConnected() const { return _joint != nullptr; }
    float GetLength() const { return _length; }
    void SetLength(float length);

protected:
    void OnDisable() override { Disconnect(); }

private:
    friend class Physics;
    void Forget() { _joint = nullptr; }

    Needed<Physics> _physics;
    b2Joint* _joint = nullptr;
    float _length = 1;
    bool _isRod = false;
};
