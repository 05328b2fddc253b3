// Frost creeps over the edges of the screen while the hero is cold, in place of the land's own light there.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class EnvironmentVFXController;
class EventManager;
class UiImage;
struct StatusEffectStateChangedEvent;

class VignetteController : public Component
{
public:
    static void Describe(Fields<VignetteController>& fields);

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnState(const StatusEffectStateChangedEvent& event);
    void Show(float frost);

    Needed<EventManager> _events;
    Needed<Tweens> _tweens;
    Ref<EnvironmentVFXController> _light;
    Ref<UiImage> _frostbiteVignette;
    float _activeAlpha = 0.75f;
    float _fadeDuration = 0.75f;
    float _frost = 0; // how much of it is there
    Tween _fade;
};
