// How a movement gathers speed and comes to rest. Times and results run from 0 to 1; Back and Elastic overshoot.
#pragma once

#include "engine/base/EnumNames.hpp"

DEFINE_ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
            InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc,
            InOutCirc, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic, InBounce, OutBounce,
            InOutBounce);

float Apply(Ease ease, float time);

// A push that swings back to where it was: 0 at both ends, at most 1. It swings `vibrato` times; `elasticity`, from 0
// to 1, says how far behind its place it goes.
float Punch(float time, int vibrato = 10, float elasticity = 1);
