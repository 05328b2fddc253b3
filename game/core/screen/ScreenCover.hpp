// What hides the screen while the place changes. It announces itself to the service, and its object is switched on only
// while it is needed.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/Component.hpp"
#include "game/contracts/ScreenTransitions.hpp"
#include "game/core/screen/IScreenCover.hpp"

class CanvasGroup;
class ScreenTransitionService;

class ScreenCover : public Component, public IScreenCover
{
public:
    using Base = ScreenCover;
    void Construct() override;
    static void Describe(Fields<ScreenCover>& fields);

    Promise<> Cover(float seconds) override;
    Promise<> Uncover(float seconds) override;

protected:
    // 0 hides nothing, 1 everything.
    virtual void Show(float covered) = 0;

private:
    ScreenTransitionType _type = ScreenTransitionType::Fade;
    Needed<ScreenTransitionService> _transitions;
    Needed<Tweens> _tweens;
};

// Fades in and out with all that is on it.
class FadeCover : public ScreenCover
{
protected:
    void Show(float covered) override;
};

// A pair of saloon doors that fall shut and swing open again. What hangs on them comes last and goes first.
class DoorCover : public ScreenCover
{
public:
    static void Describe(Fields<DoorCover>& fields);

protected:
    void Show(float covered) override;

private:
    Ref<GameObject> _left, _right;
    Ref<CanvasGroup> _sign;
};
