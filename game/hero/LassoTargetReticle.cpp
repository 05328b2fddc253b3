#include "game/hero/LassoTargetReticle.hpp"

#include "engine/scene/Prototype.hpp"

namespace
{
constexpr float OpenRadius = 1.6f, ClosedRadius = 0.55f, Flatness = 0.5f;
constexpr int RingPoints = 32;
constexpr float FadeTime = 0.15f;
} // namespace

void LassoTargetReticle::Describe(Fields<LassoTargetReticle>& fields)
{
    fields.Add<&LassoTargetReticle::_ring>("ring");
    fields.Add<&LassoTargetReticle::_guaranteedCatchColour>("guaranteedCatchColour");
    fields.Add<&LassoTargetReticle::_catchColour>("catchColour");
}

void LassoTargetReticle::Awake()
{
    _ring->SetEnabled(false);
}

void LassoTargetReticle::SetTargetAndShow(GameObject& target, bool isGuaranteedCatch)
{
    _target = &target;
    _ring->colour = isGuaranteedCatch ? _guaranteedCatchColour : _catchColour;
    _ring->SetEnabled(true);
    SetProgress(0);
    Fade(1, 0);
}

void LassoTargetReticle::SetProgress(float progress)
{
    _progress = std::clamp(progress, 0.0f, 1.0f);
}

void LassoTargetReticle::Hide(float delay)
{
    if (_target)
        Fade(0, delay);
}

void LassoTargetReticle::Fade(float opacity, float delay)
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

void LassoTargetReticle::LateUpdate()
{
    if (!_target)
        return _ring->SetEnabled(false);
    const float radius = Mix(OpenRadius, ClosedRadius, _progress);
    std::vector<Vector2> points;
    for (int i = 0; i < RingPoints; ++i)
        points.push_back(_target->GetPosition() +
                         Rotated({radius, 0}, 360.0f * static_cast<float>(i) / RingPoints) * Vector2(1, Flatness));
    _ring->SetPoints(std::move(points));
    _ring->colour.a = _ring->inkColour.a = _opacity;
}
