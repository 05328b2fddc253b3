// How most popups come and go: the darkened game fades in behind them, and the plate springs up. Each is heard; what is
// a great moment says its own feedback.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/motion/Tweens.hpp"
#include "game/core/popups/BasePopup.hpp"

class Feedbacks;

class PopupMotion : public Component, public IPopupMotion
{
public:
    static constexpr float FadeDuration = 0.25f;

    static void Describe(Fields<PopupMotion>& fields);

    void PlayShow() override;
    Promise<> PlayHide() override;

protected:
    void Awake() override;

private:
    Needed<Tweens> _tweens;
    Needed<Feedbacks> _feedbacks;
    NameIn<Feedbacks> _shown{"ui-open"}, _hidden{"ui-close"};
    Ref<GameObject> _plate;
    Vector2 _scale{1}; // as its template has it
    Tween _movement;
};
