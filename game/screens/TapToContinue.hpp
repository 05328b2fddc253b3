// What a popup that shows something won says last: "tap to continue". Before that nothing closes it, so that a tap
// meant for the game does not take it away unseen.
#pragma once

#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"

// Shows the words after a moment, and sets `canClose` just before.
inline void ShowTapToContinue(Tweens& tweens, const Owner& popup, GameObject& words, bool& canClose)
{
    constexpr float Wait = 1, FadeTime = 0.5f;
    FadeTo(words, 0)(1);
    tweens.Play(popup, Sequence().Pause(Wait).Call([&canClose] { canClose = true; }).Append(FadeTo(words, 1), FadeTime))
        .On(Clock::Frame);
}
