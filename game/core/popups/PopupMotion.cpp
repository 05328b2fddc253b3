#include "game/core/popups/PopupMotion.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Ease.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"

void PopupMotion::Describe(Fields<PopupMotion>& fields)
{
    fields.Add<&PopupMotion::_plate>("plate");
}

void PopupMotion::PlayShow()
{
    _shown.To(1, FadeDuration).IgnoreErrors();
    Show();
}

Promise<> PopupMotion::PlayHide()
{
    _isHiding = true;
    GetObject().Get<CanvasGroup>().SetInteractable(false);
    return _shown.To(0, FadeDuration);
}

void PopupMotion::Update()
{
    _shown.Step(_clocks->GetDelta(Clock::Frame));
    Show();
}

void PopupMotion::Show()
{
    const float shown = _shown.Get();
    GetObject().Get<CanvasGroup>().SetAlpha(shown);
    if (_plate)
        _plate->SetLocalScale(Vector2(Mix(0.8f, 1.0f, Apply(_isHiding ? Ease::OutQuad : Ease::OutBack, shown))));
}
