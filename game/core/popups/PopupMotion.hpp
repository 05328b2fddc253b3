// How most popups come and go: the darkened game fades in behind them, and the plate springs up.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "game/core/popups/BasePopup.hpp"

class PopupMotion : public Component, public IPopupMotion
{
public:
    static constexpr float FadeDuration = 0.25f;

    void Construct(Tweens& tweens) { _tweens = &tweens; }
    static void Describe(Fields<PopupMotion>& fields);
    static void Enter(ComponentTypes& types);

    void PlayShow() override;
    Promise<> PlayHide() override;

protected:
    void Awake() override;

private:
    Tweens* _tweens = nullptr;
    Ref<GameObject> _plate;
    Vector2 _scale{1}; // as its template has it
    Tween _movement;
};
