#include "game/hud/gauges/VignetteController.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "game/levels/EnvironmentVFXController.hpp"
#include "game/progression/StatusEffectsService.hpp"

void VignetteController::Describe(Fields<VignetteController>& fields)
{
    fields.Add<&VignetteController::_light>("light");
    fields.Add<&VignetteController::_frostbiteVignette>("frostbiteVignette");
    fields.Add<&VignetteController::_activeAlpha>("activeAlpha", AtLeast(0));
    fields.Add<&VignetteController::_fadeDuration>("fadeDuration", AtLeast(0));
}

void VignetteController::Awake()
{
    Show(0);
}

void VignetteController::OnEnable()
{
    _events->AddListener<&VignetteController::OnState>(this);
}

void VignetteController::OnDisable()
{
    _events->RemoveListener<&VignetteController::OnState>(this);
}

void VignetteController::OnState(const StatusEffectStateChangedEvent& event)
{
    if (event.info.GetStatusEffect() != StatusEffect::Frostbite)
        return;
    _fade.Stop();
    const auto show = [this](float frost) {
        Show(frost);
    };
    _fade = _tweens->Play(*this, Between(_frost, event.isActive ? 1.0f : 0.0f, show), _fadeDuration, Ease::Linear);
}

void VignetteController::Show(float frost)
{
    _frost = frost;
    _light->SetEdgesShown(1 - frost);
    _frostbiteVignette->SetEnabled(frost > 0);
    _frostbiteVignette->SetAlpha(_activeAlpha * frost);
}
