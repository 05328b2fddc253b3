#include "engine/motion/Hop.hpp"

#include "engine/motion/Motions.hpp"

void Hop(Tween& hop, Tweens& tweens, const Owner& owner, GameObject& piece, float by, int times, float seconds)
{
    hop.Complete();
    hop = tweens.Play(owner, PunchScale(piece, Vector2(by), times), seconds, Ease::Linear).On(Clock::Frame);
}
