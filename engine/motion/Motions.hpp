// Ready movements for Tweens.hpp. Each goes from how the thing is when its turn comes to what is stated, and does
// nothing once the thing is gone.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/ui/RectTransform.hpp"

class UiImage;
class UiText;

// Any value that can be mixed, through a function that takes it: a count that runs up, a volume. Whole numbers are
// rounded.
template <class T, class Set>
Motion Between(T from, T to, Set set)
{
    return [from, to, set = std::move(set)](float part) mutable {
        if constexpr (std::is_integral_v<T>)
            set(from + static_cast<T>(std::llround(static_cast<double>(to - from) * static_cast<double>(part))));
        else
            set(Mix(from, to, part));
    };
}

// --- where an object is, in its parent's space (in its rectangle, on screens)
Motion MoveTo(GameObject& object, Vector2 position);
Motion MoveBy(GameObject& object, Vector2 way);
Motion MoveToWorld(GameObject& object, Vector2 position);
Motion TurnBy(GameObject& object, float degrees);
Motion ScaleTo(GameObject& object, Vector2 scale);
inline Motion ScaleTo(GameObject& object, float scale)
{
    return ScaleTo(object, Vector2(scale));
}

// --- how it looks (AnimatedLook.hpp)
Motion FadeTo(GameObject& object, float alpha);
Motion ColourTo(GameObject& object, const Colour& colour);

// --- rectangles, bars and texts of screens
Motion AnchorsTo(RectTransform& rect, const Anchors& anchors);
Motion FillTo(UiImage& image, float amount);
Motion TypeOut(UiText& text); // letter by letter

// --- pushes and shakes that end where they began. Meant for Ease::Linear. See Punch in Ease.hpp for the last two
// numbers.
Motion PunchScale(GameObject& object, Vector2 by, int vibrato = 10, float elasticity = 1);
Motion PunchTurn(GameObject& object, float degrees, int vibrato = 10, float elasticity = 1);
// As far as `reach` in both directions, so many times, dying away.
Motion ShakePlace(GameObject& object, Vector2 reach, int times = 10);
Motion ShakeTurn(GameObject& object, float degrees, int times = 10);

// The offset at that part of a shake, at most 1 each way. x and y swing independently.
Vector2 ShakeAt(float part, int times);
