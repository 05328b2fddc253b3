// What stands over the hero's head, one above the other: his breath, his pull, his reloading. Each is there only while
// it has something to say.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class CanvasGroup;
class ProgressBar;
class StaminaController;
class TrailhandStateController;
class TrailhandWeaponController;
class UiImage;

// Holds them where his head is, on foot and in the saddle.
class HeroOverhead : public Component
{
public:
    static void Describe(Fields<HeroOverhead>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(TrailhandStateController& state) { _state = &state; }

protected:
    void Awake() override;

private:
    TrailhandStateController* _state = nullptr;
    float _soloHeight = 2.1f, _ridingHeight = 3;
};

// A bar that comes at once and fades away.
class FadingBar : public Component
{
public:
    static void Describe(Fields<FadingBar>& fields);
    void Construct(Tweens& tweens) { _tweens = &tweens; }

    void Show(float part);
    void Hide(float delay);

protected:
    void Awake() override;
    Tweens& GetTweens() const { return *_tweens; }

private:
    Tweens* _tweens = nullptr;
    Ref<CanvasGroup> _look;
    Ref<ProgressBar> _bar;
    float _fadeOutDuration = 0.25f;
    Tween _fade;
};

class StaminaUI : public FadingBar
{
public:
    static void Describe(Fields<StaminaUI>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(StaminaController& stamina) { _stamina = &stamina; }

protected:
    void Awake() override;

private:
    void OnChanged(float stamina);
    Tween Blink(CanvasGroup& glow);

    StaminaController* _stamina = nullptr;
    Ref<CanvasGroup> _lowGlow;      // over what is left, while that is little
    Ref<CanvasGroup> _depletedGlow; // around it, from the last breath until all is back
    float _delayToHide = 0.5f;
    Tween _low, _depleted;
};

class WeaponUI : public FadingBar
{
public:
    static void Enter(ComponentTypes& types);
    void Construct(TrailhandWeaponController& weapons) { _weapons = &weapons; }

protected:
    void Awake() override;

private:
    TrailhandWeaponController* _weapons = nullptr;
};
