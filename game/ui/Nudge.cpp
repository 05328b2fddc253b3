#include "game/ui/Nudge.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"

void Nudge::Describe(Fields<Nudge>& fields)
{
    fields.Add<&Nudge::_marked>("marked");
}

void Nudge::OnEnable()
{
    constexpr float SecondsBetween = 2.5f, HopTime = 0.7f;
    _hops = _tweens->Play(
        *this, Sequence().Pause(SecondsBetween).Append(PunchScale(*_marked, Vector2(0.14f), 3), HopTime, Ease::Linear));
    _hops.Repeat(Tween::Forever);
}
