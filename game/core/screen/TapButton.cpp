#include "game/core/screen/TapButton.hpp"

#include "engine/base/Fields.hpp"
#include "engine/ui/CanvasGroup.hpp"

void TapButton::Describe(Fields<TapButton>& fields)
{
    fields.Add<&TapButton::_pressedScale>("pressedScale");
}

void TapButton::OnPointerDown(const PointerEvent&)
{
    if (CanvasGroup::IsInteractable(GetObject()))
        GetObject().SetLocalScale(Vector2(_pressedScale));
}

void TapButton::OnPointerUp(const PointerEvent&)
{
    GetObject().SetLocalScale(Vector2(1));
}

void TapButton::OnPointerClick(const PointerEvent&)
{
    if (CanvasGroup::IsInteractable(GetObject()))
        tapped.Notify();
}
