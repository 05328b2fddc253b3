#include "game/hud/DragCapacityDisplay.hpp"

#include "engine/motion/Tweens.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"

namespace
{
constexpr float DisplayFadeTime = 0.25f;
}

void DragCapacityDisplay::Enter(ComponentTypes& types)
{
    types.Add<DragCapacityDisplay>("DragCapacityDisplay");
}

void DragCapacityDisplay::Describe(Fields<DragCapacityDisplay>& fields)
{
    fields.Add<&DragCapacityDisplay::_look>("look");
    fields.Add<&DragCapacityDisplay::_bar>("bar");
    fields.Add<&DragCapacityDisplay::_full>("full");
    fields.Add<&DragCapacityDisplay::_hideDelay>("hideDelay");
}

void DragCapacityDisplay::Construct(TrailhandLassoController& lasso, Tweens& tweens)
{
    _lasso = &lasso;
    _tweens = &tweens;
}

void DragCapacityDisplay::Awake()
{
    GetObject().SetActive(false);
    _bar->SetPart(0);
    _lasso->GetNormalizedDragWeight().Bind<&DragCapacityDisplay::OnDragWeightChanged>(this, false);
}

// While nothing more can be dragged it stays. That he could drag more is nothing to show without cattle.
void DragCapacityDisplay::OnDragWeightChanged(float weight)
{
    if (weight == _bar->GetPart())
        return;
    const bool isFull = weight >= 1;
    _full->SetActive(isFull);
    _bar->SetPart(weight);
    _fade.Stop();
    GetObject().SetActive(true);
    _look->SetAlpha(1);
    if (!isFull)
        _fade = _tweens
                    ->Play(
                        *this, [this](float part) { _look->SetAlpha(1 - part); }, DisplayFadeTime)
                    .After(_hideDelay)
                    .Then([this] { GetObject().SetActive(false); });
}
