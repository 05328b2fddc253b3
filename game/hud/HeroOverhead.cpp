#include "game/hud/HeroOverhead.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "game/hero/body/StaminaController.hpp"
#include "game/hero/body/TrailhandStateController.hpp"
#include "game/hero/weapons/TrailhandWeaponController.hpp"

namespace
{
constexpr float BlinkTime = 0.2f;
}

void HeroOverhead::Describe(Fields<HeroOverhead>& fields)
{
    fields.Add<&HeroOverhead::_soloHeight>("soloHeight");
    fields.Add<&HeroOverhead::_ridingHeight>("ridingHeight");
}

void HeroOverhead::Awake()
{
    _state->GetIsUsingHorse().Bind(
        *this, [this](bool isRiding) { GetObject().SetLocalPosition({0, isRiding ? _ridingHeight : _soloHeight}); });
}

float HeroOverhead::GetTop() const
{
    float top = 0;
    for (const GameObject* const piece : GetObject().GetChildren())
        if (piece->IsActive())
            top = std::max(top,
                           piece->Get<RectTransform>().GetWorldBox().max.y - GetObject().GetParent()->GetPosition().y);
    return top;
}

void FadingBar::Describe(Fields<FadingBar>& fields)
{
    fields.Add<&FadingBar::_look>("look");
    fields.Add<&FadingBar::_bar>("bar");
    fields.Add<&FadingBar::_fadeOutDuration>("fadeOutDuration", AtLeast(0));
}

void FadingBar::Awake()
{
    GetObject().SetActive(false);
}

void FadingBar::Show(float part)
{
    _fade.Stop();
    GetObject().SetActive(true);
    _look->SetAlpha(1);
    _bar->SetPart(part);
}

void FadingBar::Hide(float delay)
{
    _fade.Stop();
    const auto fade = [this](float part) {
        _look->SetAlpha(1 - part);
    };
    _fade = _tweens->Play(*this, fade, _fadeOutDuration).On(Clock::Frame).After(delay).Then([this] {
        GetObject().SetActive(false);
    });
}

void StaminaUI::Describe(Fields<StaminaUI>& fields)
{
    fields.Add<&StaminaUI::_lowGlow>("lowGlow");
    fields.Add<&StaminaUI::_depletedGlow>("depletedGlow");
    fields.Add<&StaminaUI::_delayToHide>("delayToHide", AtLeast(0));
}

void StaminaUI::Awake()
{
    FadingBar::Awake();
    _stamina->staminaChanged.AddListener<&StaminaUI::OnChanged>(this);
    for (const auto& glow : {_lowGlow, _depletedGlow})
        glow->SetAlpha(0);
    _stamina->staminaDepleted.Listen(*this, [this] {
        _low.Rewind();
        _depleted = Blink(*_depletedGlow);
    });
    _stamina->staminaRecovered.Listen(*this, [this] { _depleted.Rewind(); });
    _stamina->GetIsStaminaLow().Bind(
        *this,
        [this](bool isLow) {
            _low.Rewind();
            if (isLow)
                _low = Blink(*_lowGlow);
        },
        false);
}

// A full breath that grows is nothing to show.
void StaminaUI::OnChanged(float stamina)
{
    if (_stamina->IsFull() && !GetObject().IsActiveSelf())
        return;
    Show(stamina / std::max(_stamina->GetMaxStamina(), 1.0f));
    if (_stamina->IsFull())
        Hide(_delayToHide);
}

Tween StaminaUI::Blink(CanvasGroup& glow)
{
    return GetTweens()
        .Play(
            *this, [&glow](float part) { glow.SetAlpha(part); }, BlinkTime)
        .On(Clock::Frame)
        .Repeat(Tween::Forever, Rounds::BackAndForth);
}

void WeaponUI::Awake()
{
    FadingBar::Awake();
    _weapons->reloadUpdated.AddListener<&WeaponUI::Show>(this);
    _weapons->GetIsReloading().Bind(*this, [this](bool isReloading) { isReloading ? Show(0) : Hide(0); }, false);
}
