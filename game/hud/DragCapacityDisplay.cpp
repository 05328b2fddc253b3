#include "game/hud/DragCapacityDisplay.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"

void DragCapacityDisplay::Describe(Fields<DragCapacityDisplay>& fields)
{
    fields.Add<&DragCapacityDisplay::_full>("full");
    fields.Add<&DragCapacityDisplay::_hideDelay>("hideDelay");
}

void DragCapacityDisplay::Awake()
{
    FadingBar::Awake();
    _lasso->GetNormalizedDragWeight().Bind<&DragCapacityDisplay::OnDragWeightChanged>(this, false);
}

// While nothing more can be dragged it stays. That he could drag more is nothing to show without cattle.
void DragCapacityDisplay::OnDragWeightChanged(float weight)
{
    if (std::exchange(_shown, weight) == weight)
        return;
    const bool isFull = weight >= 1;
    _full->SetActive(isFull);
    Show(weight);
    if (!isFull)
        Hide(weight > 0 ? _hideDelay : 0);
}
