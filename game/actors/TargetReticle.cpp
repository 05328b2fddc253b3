#include "game/actors/TargetReticle.hpp"

namespace
{
constexpr float FadeTime = 0.15f;
}

void TargetReticle::SetTargetAndShow(GameObject& target)
{
    _target = &target;
    Fade(1, 0);
}

void TargetReticle::Hide(float delay)
{
    if (_target)
        Fade(0, delay);
}

void TargetReticle::Fade(float opacity, float delay)
{
    _fade.Stop();
    const float from = _opacity;
    const auto fade = [this, from, opacity](float part) {
        _opacity = Mix(from, opacity, part);
    };
    _fade = _tweens->Play(*this, fade, FadeTime).After(delay).Then([this, opacity] {
        if (opacity == 0)
            _target = nullptr;
    });
}

void TargetReticle::LateUpdate()
{
    Draw(_target.Get(), _opacity);
}
