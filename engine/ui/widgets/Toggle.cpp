#include "engine/ui/widgets/Toggle.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiStates.hpp"

void Toggle::Describe(Fields<Toggle>& fields)
{
    fields.Add<&Toggle::_isOn>("isOn");
    fields.Add<&Toggle::_on>("on").Optional();
    fields.Add<&Toggle::_off>("off").Optional();
    fields.Add<&Toggle::_states>("states").Optional();
}

void Toggle::SetOn(bool isOn)
{
    _isOn = isOn;
    if (_on)
        _on->SetActive(isOn);
    if (_off)
        _off->SetActive(!isOn);
    if (_states)
        _states->SetState(isOn ? "On" : "Off");
}

void Toggle::OnPointerClick(const PointerEvent&)
{
    if (!CanvasGroup::IsInteractable(GetObject()))
        return;
    if (auto* const group = GetObject().FindInParents<ToggleGroup>())
        return group->Choose(*this);
    SetOn(!_isOn);
    changed.Notify(_isOn);
}

void ToggleGroup::Describe(Fields<ToggleGroup>& fields)
{
    fields.Add<&ToggleGroup::_chosen>("chosen", AtLeast(0));
}

void ToggleGroup::SetChosen(int chosen)
{
    _chosen = chosen;
    int place = 0;
    for (Toggle* toggle : GetObject().FindAllInChildren<Toggle>(Search::All))
        toggle->SetOn(place++ == chosen);
}

void ToggleGroup::Choose(Toggle& toggle)
{
    const auto toggles = GetObject().FindAllInChildren<Toggle>(Search::All);
    const auto place = static_cast<int>(std::find(toggles.begin(), toggles.end(), &toggle) - toggles.begin());
    if (place == _chosen) // it is not turned off by another tap
        return;
    SetChosen(place);
    toggle.changed.Notify(true);
    chosen.Notify(place);
}
