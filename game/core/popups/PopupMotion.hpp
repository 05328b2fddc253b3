// How most popups come and go: the darkened game fades in behind them, and the plate springs up.
#pragma once

#include "game/core/popups/BasePopup.hpp"
#include "game/core/screen/Glide.hpp"

class Clocks;

class PopupMotion : public Component, public IPopupMotion
{
public:
    static constexpr float FadeDuration = 0.25f;

    void Construct(Clocks& clocks) { _clocks = &clocks; }
    static void Describe(Fields<PopupMotion>& fields);

    void PlayShow() override;
    Promise<> PlayHide() override;

protected:
    void Update() override;

private:
    void Show();

    Clocks* _clocks = nullptr;
    Ref<GameObject> _plate;
    Glide _shown;
    bool _isHiding = false;
};
