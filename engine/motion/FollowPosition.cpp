#include "engine/motion/FollowPosition.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"

void FollowPosition::Describe(Fields<FollowPosition>& fields)
{
    fields.Add<&FollowPosition::_target>("target").Optional();
}

void FollowPosition::LateUpdate()
{
    if (_target)
        GetObject().SetPosition(_target->GetPosition());
}
