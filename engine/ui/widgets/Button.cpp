#include "engine/ui/widgets/Button.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/polygon/RoundedPolygon.hpp"

void Button::Describe(Fields<Button>& fields)
{
    fields.Add<&Button::_isInteractable>("interactable");
    fields.Add<&Button::_plate>("plate").Optional();
    fields.Add<&Button::_content>("content").Optional();
    fields.Add<&Button::_sinks>("sinks");
}

void Button::Awake()
{
    if (!_isInteractable)
        SetInteractable(false);
}

void Button::OnDisable()
{
    SetPressed(false);
    UiPart::OnDisable();
}

void Button::SetInteractable(bool isInteractable)
{
    _isInteractable = isInteractable;
    auto* const group = GetObject().Find<CanvasGroup>();
    if (group || !isInteractable)
        (group ? *group : GetObject().Add<CanvasGroup>()).SetGrey(isInteractable ? 0 : 1);
}

void Button::SetPressed(bool isPressed)
{
    if (_isPressed == isPressed)
        return;
    _isPressed = isPressed;
    const float down = isPressed ? _sinks : -_sinks;
    if (_content)
        _content->SetLocalPosition(_content->GetLocalPosition() - Vector2(0, down));
    if (!_plate)
        return;
    RectTransform& rect = _plate->GetRectTransform();
    rect.SetOffsets(rect.GetOffsetMin(), rect.GetOffsetMax() - Vector2(0, down));
    ReliefSettings relief = _plate->GetRelief();
    relief.lip -= down;
    _plate->SetRelief(relief);
}

void Button::OnPointerDown(const PointerEvent&)
{
    if (!CanvasGroup::IsInteractable(GetObject()))
        return;
    SetPressed(true);
    pressed.Notify();
}

void Button::OnPointerUp(const PointerEvent&)
{
    SetPressed(false);
}

void Button::OnPointerClick(const PointerEvent&)
{
    if (CanvasGroup::IsInteractable(GetObject()))
        (_isInteractable ? tapped : refused).Notify();
}
