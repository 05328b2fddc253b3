// Over the hero's head, whenever it changes: how much of what he can drag is on his rope.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class CanvasGroup;
class ProgressBar;
class TrailhandLassoController;

class DragCapacityDisplay : public Component
{
public:
    static void Describe(Fields<DragCapacityDisplay>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(TrailhandLassoController& lasso, Tweens& tweens);

protected:
    void Awake() override;

private:
    void OnDragWeightChanged(float weight);

    TrailhandLassoController* _lasso = nullptr;
    Tweens* _tweens = nullptr;
    Ref<CanvasGroup> _look;
    Ref<ProgressBar> _bar;
    Ref<GameObject> _full; // in place of the bar when nothing more can be dragged
    float _hideDelay = 2;
    Tween _fade;
};
