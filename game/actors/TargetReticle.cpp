#include "game/actors/TargetReticle.hpp"

void TargetReticle::SetTargetAndShow(GameObject& target)
{
    _target = &target;
    if (std::exchange(_isVisible, true))
        return;
    _growth.Stop();
    _growth = _tweens->Play(*this, [this](float part) { _size = part; }, GrowTime, Ease::OutBack);
}

void TargetReticle::Hide(float delay)
{
    if (!std::exchange(_isVisible, false))
        return;
    _growth.Stop();
    const auto shrink = [this, from = _size](float part) {
        _size = from * (1 - part);
    };
    _growth = _tweens->Play(*this, shrink, GrowTime, Ease::InOutSine).After(delay).Then([this] { _target = nullptr; });
}

void TargetReticle::LateUpdate()
{
    Draw(_target.Get(), _size);
}
