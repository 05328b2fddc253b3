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

// Holds them where his head is, on foot and in the saddle.
class HeroOverhead : public Component
{
public:
    static void Describe(Fields<HeroOverhead>& fields);

    // World units from the hero's feet to where nothing stands any more.
    float GetTop() const;

protected:
    void Awake() override;

private:
    Needed<TrailhandStateController> _state;
    float _soloHeight = 2.1f, _ridingHeight = 3;
};

// A bar that comes at once and fades away.
class FadingBar : public Component
{
public:
    using Base = FadingBar;
    static void Describe(Fields<FadingBar>& fields);

    void Show(float part);
    void Hide(float delay);

protected:
    void Awake() override;
    Tweens& GetTweens() const { return *_tweens; }

private:
    Needed<Tweens> _tweens;
    Ref<CanvasGroup> _look;
    Ref<ProgressBar> _bar;
    float _fadeOutDuration = 0.25f;
    Tween _fade;
};

class StaminaUI : public FadingBar
{
public:
    static void Describe(Fields<StaminaUI>& fields);

protected:
    void Awake() override;

private:
    void OnChanged(float stamina);
    Tween Blink(CanvasGroup& glow);

    Needed<StaminaController> _stamina;
    Ref<CanvasGroup> _lowGlow;      // over what is left, while that is little
    Ref<CanvasGroup> _depletedGlow; // around it, from the last breath until all is back
    float _delayToHide = 0.5f;
    Tween _low, _depleted;
};

class WeaponUI : public FadingBar
{
protected:
    void Awake() override;

private:
    Needed<TrailhandWeaponController> _weapons;
};
