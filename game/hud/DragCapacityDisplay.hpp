// Over the hero's head, whenever it changes: how much of what he can drag is on his rope.
#pragma once

#include "game/hud/HeroOverhead.hpp"

class TrailhandLassoController;

class DragCapacityDisplay : public FadingBar
{
public:
    static void Describe(Fields<DragCapacityDisplay>& fields);

protected:
    void Awake() override;

private:
    void OnDragWeightChanged(float weight);

    Needed<TrailhandLassoController> _lasso;
    Ref<GameObject> _full; // in place of the bar when nothing more can be dragged
    float _hideDelay = 2;
    float _shown = 0;
};
