#include "engine/motion/FollowPosition.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "engine/scene/Prototype.hpp"

void FollowPosition::Enter(ComponentTypes& types)
{
    types.Add<FollowPosition>("FollowPosition");
}

void FollowPosition::Describe(Fields<FollowPosition>& fields)
{
    fields.Add<&FollowPosition::_target>("target").Optional();
}

void FollowPosition::LateUpdate()
{
    if (_target)
        GetObject().SetPosition(_target->GetPosition());
}
