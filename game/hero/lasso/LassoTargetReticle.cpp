#include "game/hero/lasso/LassoTargetReticle.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/TargetReticle.hpp"

namespace
{
constexpr float OpenRadius = 1.6f, ClosedRadius = 0.55f, Flatness = 0.5f;
constexpr int RingPoints = 32;
} // namespace

void LassoTargetReticle::Describe(Fields<LassoTargetReticle>& fields)
{
    fields.Add<&LassoTargetReticle::_ring>("ring");
    fields.Add<&LassoTargetReticle::_guaranteedCatchColour>("guaranteedCatchColour");
    fields.Add<&LassoTargetReticle::_doubtfulPattern>("doubtfulPattern");
}

void LassoTargetReticle::Awake()
{
    _ring->SetEnabled(false);
}

void LassoTargetReticle::SetTargetAndShow(GameObject& target, bool isGuaranteedCatch)
{
    _ring->colour = isGuaranteedCatch ? _guaranteedCatchColour : Colour();
    _ring->SetPattern(isGuaranteedCatch ? "" : _doubtfulPattern.name);
    SetProgress(0);
    TargetReticle::SetTargetAndShow(target);
}

void LassoTargetReticle::SetProgress(float progress)
{
    _progress = std::clamp(progress, 0.0f, 1.0f);
}

void LassoTargetReticle::Draw(const GameObject* target, float size)
{
    _ring->SetEnabled(target != nullptr);
    if (!target)
        return;
    const float radius = Mix(OpenRadius, ClosedRadius, _progress) * size;
    if (_ring->GetPoints().size() != RingPoints)
        _ring->SetPoints(std::vector<Vector2>(RingPoints));
    for (int i = 0; i < RingPoints; ++i)
        _ring->SetPoint(static_cast<std::size_t>(i),
                        target->GetPosition() +
                            Rotated({radius, 0}, 360.0f * static_cast<float>(i) / RingPoints) * Vector2(1, Flatness));
}
