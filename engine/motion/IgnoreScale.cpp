#include "engine/motion/IgnoreScale.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"

void IgnoreScale::Describe(Fields<IgnoreScale>& fields)
{
    fields.Add<&IgnoreScale::_target>("target").Optional();
}

void IgnoreScale::Awake()
{
    _originalScale = GetObject().GetLocalScale();
}

// Squeezed flat, in the middle of a turn, it faces neither way.
void IgnoreScale::Update()
{
    const float facing = _target ? _target->GetLocalScale().x : 0;
    if (facing != 0)
        GetObject().SetLocalScale({facing < 0 ? -_originalScale.x : _originalScale.x, _originalScale.y});
}
