#include "game/levels/flying/FlyUIElementTarget.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/levels/flying/FlyUIElementService.hpp"

void FlyUIElementTarget::Describe(Fields<FlyUIElementTarget>& fields)
{
    fields.Add<&FlyUIElementTarget::_reason>("reason");
    fields.Add<&FlyUIElementTarget::_place>("place");
}

void FlyUIElementTarget::Awake()
{
    _flights->AddTarget(*this);
}

void FlyUIElementTargetExperience::Describe(Fields<FlyUIElementTargetExperience>& fields)
{
    fields.Add<&FlyUIElementTargetExperience::_icon>("icon");
    fields.Add<&FlyUIElementTargetExperience::_scalePower>("scalePower");
    fields.Add<&FlyUIElementTargetExperience::_halfDuration>("halfDuration");
}

void FlyUIElementTargetExperience::React()
{
    _punch.Complete();
    _punch = _tweens->Play(*this, PunchScale(*_icon, Vector2(_scalePower), 2, 1), _halfDuration, Ease::Linear);
}
