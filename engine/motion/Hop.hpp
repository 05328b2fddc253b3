// A piece of the screen hops, since something about it is new: it swells by so much, so many times, within those
// seconds. It keeps its size, however soon it hops again.
//
//     Hop(_hop, *_tweens, *this, _icon->GetObject(), 0.35f, 4, 0.25f);    // _hop is a Tween of whoever makes it hop
#pragma once

#include "engine/motion/Tweens.hpp"

class GameObject;

void Hop(Tween& hop, Tweens& tweens, const Owner& owner, GameObject& piece, float by, int times, float seconds);
