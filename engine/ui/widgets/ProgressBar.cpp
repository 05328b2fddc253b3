#include "engine/ui/widgets/ProgressBar.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiPart.hpp"

void ProgressBar::Describe(Fields<ProgressBar>& fields)
{
    fields.Add<&ProgressBar::_fill>("fill");
    fields.Add<&ProgressBar::_part>("part", AtLeast(0), AtMost(1));
}

void ProgressBar::SetPart(float part)
{
    _part = std::clamp(part, 0.0f, 1.0f);
    Show();
}

void ProgressBar::Show()
{
    const Anchors& now = _fill->GetAnchors();
    _fill->SetAnchors({now.min, {Mix(now.min.x, 1, _part), now.max.y}});
    _fill->GetObject().SetActive(_part > 0);
}

void Slider::Describe(Fields<Slider>& fields)
{
    fields.Add<&Slider::_knob>("knob");
    fields.Add<&Slider::_least>("least");
    fields.Add<&Slider::_most>("most");
    fields.Add<&Slider::_step>("step", AtLeast(0));
    fields.Add<&Slider::_value>("value");
}

void Slider::SetValue(float value)
{
    if (_step > 0)
        value = _least + std::round((value - _least) / _step) * _step;
    _value = std::clamp(value, std::min(_least, _most), std::max(_least, _most));
    SetPart(_most == _least ? 0 : (_value - _least) / (_most - _least));
}

void Slider::SetRange(float least, float most)
{
    _least = least;
    _most = most;
    SetValue(_value);
}

void Slider::Show()
{
    ProgressBar::Show();
    _knob->SetAnchors({{GetPart(), 0.5f}, {GetPart(), 0.5f}});
}

void Slider::Follow(const PointerEvent& event)
{
    if (!CanvasGroup::IsInteractable(GetObject()))
        return;
    const Rect rect = GetRectTransform().GetRect();
    const float before = _value;
    SetValue(
        Mix(_least, _most, (GetObject().ToLocal(event.position).x - rect.min.x) / std::max(rect.GetWidth(), 1.0f)));
    if (_value != before)
        changed.Notify(_value);
}
