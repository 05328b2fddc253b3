#include "game/hud/HudElement.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "game/hud/HudService.hpp"

namespace
{
constexpr float SlideTime = 0.25f;
}

void HudElement::Describe(Fields<HudElement>& fields)
{
    fields.Add<&HudElement::_groups>("groups", NotEmpty());
    fields.Add<&HudElement::_away>("away");
}

void HudElement::Awake()
{
    _look = &GetObject().GetOrAdd<CanvasGroup>();
    _home = _look->GetRectTransform().GetAnchoredPosition();
    _hud->changed.AddListener<&HudElement::OnHudChanged>(this);
    OnHudChanged(false);
}

void HudElement::OnHudChanged(bool animate)
{
    const bool isShown =
        std::none_of(_groups.begin(), _groups.end(), [this](HUDGroupId group) { return _hud->IsHidden(group); });
    if (isShown == _isShown)
        return;
    _isShown = isShown;
    _look->SetBlocksHits(isShown);
    _motion.Stop();
    if (!animate)
        return Pose(isShown ? 1 : 0);
    const float from = _pose, to = isShown ? 1 : 0;
    const auto slide = [this, from, to](float part) {
        Pose(Mix(from, to, part));
    };
    _motion = _tweens->Play(*this, slide, SlideTime).On(Clock::Frame);
}

void HudElement::Pose(float shown)
{
    _pose = shown;
    _look->SetAlpha(shown);
    _look->GetRectTransform().SetAnchoredPosition(_home + _away * (1 - shown));
}

Vector2 HudElement::GetHome() const
{
    const GameObject& object = GetObject();
    const Vector2 home = object.GetLocalPosition() - _away * (1 - _pose);
    return object.GetParent() ? object.GetParent()->ToWorld(home) : home;
}
